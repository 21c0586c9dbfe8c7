/** The questions that a user has kept from the search, and the user's favourite courses. */
import { and, desc, eq } from 'drizzle-orm'
import { Common } from '@/api'
import type { FavouriteCourse, FavouriteQuery, FavouriteQuestion } from '@/api/kept'
import { Favourite } from '@/api/kept'
import { toYuan } from '@/api/prices'
import { comboById } from '../../content/combos'
import { questions } from '../../content/questions'
import { pageFrom } from '../../database/paging'
import type { Call } from '../../http/answer'
import { answer } from '../../http/answer'
import { sumOf } from '../../numbers'
import { timeText } from '../../time'
import { favourCourse } from '../course/favourites'
import { findCourse } from '../course/rights'
import { comboRow, courseRow } from '../course/rows'
import { favouriteCourses } from '../course/tables'
import { favourQuestion } from '../search/answers'
import { favourites } from '../search/tables'
import { classesOf } from './keptClasses'

// Only requests for courses and combos carry a productType, so its presence decides which table
// gets the favourite.
answer(Common.ADD, (ask, call) => 'productType' in ask ? favourCourse(ask, call) : favourQuestion(ask.questionId, call))

const questionPage = ({ pageNum, pageSize }: FavouriteQuery, { user, db }: Call) => pageFrom(favourites, {
  where: eq(favourites.uid, user.uid),
  orderBy: desc(favourites.id),
  page: pageNum,
  size: pageSize,
  // The stem is looked up at each request and not stored with the favourite. A question that has
  // left the content keeps its row, with an empty title.
  show: ({ id, questionId, addTime }): FavouriteQuestion =>
    ({ id, questionId, title: questions.find(question => question.id === questionId)?.stem ?? '', createTime: timeText(addTime) }),
}, db)

/** A favourite course or combo. Combos become favourites on the web site. No combo has the id of a course. */
function productOf(productId: number, call: Call): Omit<FavouriteCourse, 'id'> {
  // Combos have to be tried first, because both kinds share the column courseId and the row does
  // not say which one it holds. For example, 1011 is found as a combo, while 101101 falls through
  // to findCourse.
  const combo = comboById(productId)
  if (!combo) {
    const { name, imgUrl, videoNum, feeType, price } = courseRow(findCourse(productId), call)
    return { productType: 'KC', productId, productName: name, imgUrl, videoNum, feeType, price }
  }

  const { name, imgUrl, courseNum = 0, videoNum = 0, price = 0 } = comboRow(combo, call)
  // The sum of the single course prices, which can be shown next to the combo's own price. It is
  // added up before toYuan converts it.
  const totalPrice = toYuan(sumOf(combo.courses, course => course.price))
  return { productType: 'TC', productId, productName: name, imgUrl, comboData: { courseNum, videoNum, price, totalPrice } }
}

/**
 * Without a tclassId the second condition is undefined, which Drizzle's and() leaves out, so the
 * favourites of all classes are listed.
 */
const coursePage = ({ pageNum, pageSize, tclassId }: FavouriteQuery, call: Call) => pageFrom(favouriteCourses, {
  where: and(eq(favouriteCourses.uid, call.user.uid), tclassId ? eq(favouriteCourses.tclassId, Number(tclassId)) : undefined),
  orderBy: desc(favouriteCourses.id),
  page: pageNum,
  size: pageSize,
  // The id is that of the favourite row, which CANCEL expects, and not that of the product.
  show: ({ id, courseId }) => ({ id, ...productOf(courseId, call) }),
}, call.db)

// The reply has only the key of the requested kind. Number() is needed because the type can arrive
// as text.
answer(Common.LIST, (ask, call) => Number(ask.type) === Favourite.course ? { course: coursePage(ask, call) } : { ask: questionPage(ask, call) })

answer(Common.FAVORITE_TCLASS_TAB, (_, { user, db }) => classesOf(favouriteCourses, eq(favouriteCourses.uid, user.uid), db))

answer(Common.CANCEL, ({ id, type }, { user, db }) => {
  const table = Number(type) === Favourite.course ? favouriteCourses : favourites
  // The id comes from the request, so the uid must be part of the condition, or a user could
  // delete the favourites of others. An unknown or foreign id deletes nothing and still succeeds.
  db.delete(table).where(and(eq(table.id, Number(id)), eq(table.uid, user.uid))).run()
})
