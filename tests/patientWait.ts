// Runs before each file of unit tests. By default, `vi.waitFor` gives up after one second, which is too short for a slow machine.
import { vi } from 'vitest'
import { patience } from './machine'

const { waitFor } = vi
vi.waitFor = (check, options = patience(10)) => waitFor(check, options)
