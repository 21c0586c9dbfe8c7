/** What people send in: questions that the search does not find, and feedback. Both can be sent without a login. */
import { Ask, Exam } from '@/api'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { letters } from '../app/tables'

const MOST_PICTURES = 3

function keepLetter(kind: string, content: string, pictures: string[], about: Record<string, string>, { visitor, db }: Call) {
  if (pictures.length > MOST_PICTURES) refuse('PARAM_ERROR', `最多上传${MOST_PICTURES}张图片`)

  const fields = { ...about, pictures: pictures.join(',') }
  return db.insert(letters).values({ uid: visitor?.uid, kind, content, about: fields }).returning().get().id
}

answer(Ask.ADD_USER_ASK, ({ content, imgUrls, fileUrl, email, subjectName }, call) => {
  if (!content.trim() && !imgUrls && !fileUrl) refuse('PARAM_ERROR', '请填写试题内容或上传试题图片')

  keepLetter('QUESTION', content, imgUrls.split(',').filter(Boolean), { fileUrl, email, subjectName }, call)
})

answer(Exam.ADD_FEED_BACK_INFO, ({ type, subType, description, imgSrcList, contactInfo }, call) => {
  if (!description.trim()) refuse('PARAM_ERROR', '请填写详细的问题描述')

  return keepLetter('FEEDBACK', description, imgSrcList, { type, subType, contactInfo }, call)
})
