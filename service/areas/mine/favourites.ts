import { Common } from '@/api'
import { answer } from '../../http/answer'
import { favourCourse } from '../course/favourites'
import { favourQuestion } from '../search/answers'

answer(Common.ADD, (ask, call) => 'productType' in ask ? favourCourse(ask, call) : favourQuestion(ask.questionId, call))
