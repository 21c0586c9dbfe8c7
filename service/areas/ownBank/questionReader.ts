import { contentOf } from '../../documents/contentOf'
import { serveReading } from '../../documents/readApart'
import { withAnswersByLook } from './answersByLook'
import { questionsIn } from './documentQuestions'
import { mark, withoutLooks } from './optionLooks'

await serveReading(async (bytes) => {
  const content = await contentOf(bytes, mark)
  return withAnswersByLook(questionsIn(withoutLooks(content)), content.text)
})
