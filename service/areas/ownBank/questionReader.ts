/*
 * Turns a document's bytes into questions, marking texts that stand out first.
 */
import { contentOf } from '../../documents/contentOf'
import { serveReading } from '../../documents/readApart'
import { questionsIn } from './documentQuestions'
import { mark } from './optionLooks'

await serveReading(async bytes => questionsIn(await contentOf(bytes, mark)))
