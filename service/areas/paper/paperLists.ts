import { Exam } from '@/api'
import type { PaperItem } from '@/api/practice'
import type { Paper, PaperType } from '../../content/papers'
import { papersOf } from '../../content/papers'
import { pageOf } from '../../database/paging'
import { answer } from '../../http/answer'

const itemOf = ({ id, name, questionCount, priceType }: Paper): PaperItem => ({ id, paperName: name, itemCount: questionCount, priceType })

answer(Exam.GET_TPAPER_PAGE_BY_ID, ({ tclassId, paperType, provinceCode, pageNum, size }) =>
  pageOf(papersOf(tclassId, { region: provinceCode, type: Number(paperType) as PaperType }).map(itemOf), pageNum, size))
