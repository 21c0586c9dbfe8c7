/*
 * Reads the file on its input and prints its content as JSON.
 */
import { contentOf } from './contentOf'
import { serveReading } from './readApart'

await serveReading(contentOf)
