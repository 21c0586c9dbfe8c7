import { contentOf } from '../../documents/contentOf'
import { serveReading } from '../../documents/readApart'
import { questionsIn } from './documentQuestions'
import { underlined } from './documentReader/plainLines'

await serveReading(async bytes => questionsIn(await contentOf(bytes, underlined)))
