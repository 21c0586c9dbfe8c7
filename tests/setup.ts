// Runs before each file of the app's unit tests.
import { connectServices } from '@/utils/connectServices'

connectServices()
