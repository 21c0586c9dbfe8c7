/** Stores what people send: questions that the search did not find, and feedback. Both work without a login. */
import { Ask, Exam } from '@/api'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { keepLetter } from '../app/letters'

const MOST_PICTURES = 3

function keepWithPictures(kind: string, content: string, pictures: string[], about: Record<string, string>, { visitor, db }: Call) {
  if (pictures.length > MOST_PICTURES) refuse('PARAM_ERROR', `最多上传${MOST_PICTURES}张图片`)

  const fields = { ...about, pictures: pictures.join(',') }
  return keepLetter({ uid: visitor?.uid, kind, content, about: fields }, db)
}

answer(Ask.ADD_USER_ASK, ({ content, imgUrls, fileUrl, email, subjectName }, call) => {
  if (!content.trim() && !imgUrls && !fileUrl) refuse('PARAM_ERROR', '请填写试题内容或上传试题图片')

  keepWithPictures('QUESTION', content, imgUrls.split(',').filter(Boolean), { fileUrl, email, subjectName }, call)
})

answer(Exam.ADD_FEED_BACK_INFO, ({ type, subType, description, imgSrcList, contactInfo }, call) => {
  if (!description.trim()) refuse('PARAM_ERROR', '请填写详细的问题描述')

  return keepWithPictures('FEEDBACK', description, imgSrcList, { type, subType, contactInfo }, call)
})
