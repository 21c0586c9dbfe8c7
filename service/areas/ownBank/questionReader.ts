import { contentOf } from '../../documents/contentOf'
import { serveReading } from '../../documents/readApart'
import { questionsIn } from './documentQuestions'

await serveReading(async bytes => questionsIn(await contentOf(bytes)))
