// @vitest-environment node
import { expect, it } from 'vitest'
import { Exam } from '@/api'
import { useService } from '../../testService'
import { ownQuestions } from './tables'

const service = useService()

it('finds a question by the text of its photo, but only for its owner', async () => {
  // The fourth sample row, which belongs to Wang.
  const { id, title, userUploadId } = service.rows(ownQuestions)[3]
  // Imitates a photo, with a number before the title and an option behind it. Neither may keep the
  // question from coming first.
  const asked = { tclassId: userUploadId, keyword: `4.${title} A.选项里的文字` }

  expect((await service.as('wangfang')(Exam.SEARCH_USER_QUESTION, asked)).model?.[0]).toBe(id)
  expect((await service.as('hanmeimei')(Exam.SEARCH_USER_QUESTION, asked)).model).toEqual([])
})
