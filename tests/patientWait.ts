// Runs before each file of unit tests. Left alone, `vi.waitFor` gives up after a second, which a slow machine may need.
import { vi } from 'vitest'
import { patience } from './machine'

const { waitFor } = vi
vi.waitFor = (check, options = patience(10)) => waitFor(check, options)
