/** Packages of materials that a group of friends gets for free. */
import { Exam } from '@/api'
import type { BuyArea } from '@/api/areas'
import { MATERIAL_ACTIVITY } from '@/api/material'
import { classById, classesOnPath, examOf } from '../../content/catalogue'
import { materialsIn } from '../../content/materials'
import type { Activity } from '../../content/materials/activities'
import { activities, activityById, activitySummary } from '../../content/materials/activities'
import type { Db } from '../../database/connection'
import { answer, refuse } from '../../http/answer'
import { sumOf } from '../../numbers'
import type { Somebody } from '../account/tables'
import { offerAreas } from '../bank/packageAnswers'
import { offerHelp, runningHelp } from '../paper/helps'
import { mayUse } from '../purchase/rights'
import type { Item } from '../purchase/tables'
import { activityCover } from './covers'
import { itemOf } from './lists'
import { countsOf } from './readings'

/** The number of materials on the home page of a bank. */
const IN_CORNER = 3

/**
 * The dashes make the id match as a whole: 10 is found in "-10-1011-" but not in "-1011-".
 */
const activitiesIn = (classId: number | string) =>
  activities.filter(({ subjectId }) => classById(subjectId)!.classPath.includes(`-${classId}-`))

const isOwned = ({ id }: Activity, person: Somebody, db: Db) => mayUse('package', id, person, db)

/**
 * The package is the product itself, and its materials travel along in includes, each with the
 * days of the package.
 */
function prizeOf({ id, name, days, contents }: Activity): Item {
  const includes = contents.map(({ id, title }): Item => ({ kind: 'material', productId: id, name: title, days }))
  return { kind: 'package', productId: id, name, days, includes }
}

const areaOf = ({ id, name }: Activity): BuyArea =>
  ({ id, areaName: name, areaImg: activityCover(id), areaType: MATERIAL_ACTIVITY, price: 0 })

// An unknown id gives undefined instead of an offer. Ownership is passed as a function because it
// depends on a person and a database that are not known here.
offerHelp('', (id) => {
  const activity = activityById(id)
  return activity && { places: activity.places, prize: prizeOf(activity), isOwnedBy: (person, db) => isOwned(activity, person, db) }
})

// The list and the detail both build on areaOf, so an activity has the same id, name, cover and
// zero price in each.
offerAreas(MATERIAL_ACTIVITY, {
  listOf: classId => activitiesIn(classId).map(areaOf),

  detailOf(id) {
    const activity = activityById(id)
    if (!activity) return undefined

    const { subjectId, keyword, description, contents } = activity
    // Each activity must name a subject that the catalogue knows; the path is used below for the
    // chain of classes as well.
    const { classPath } = classById(subjectId)!
    const details = contents.map(({ id, title }) => ({ type: 'material' as const, id, name: title }))
    const summary = activitySummary(activity)
    return {
      area: { ...areaOf(activity), keyword, description, summary, details, tclassId: subjectId, tclassPaths: classPath },
      examName: examOf(subjectId)!.name,
      classList: classesOnPath(classPath).map(({ id, name, shortName }) => ({ id, name, shortName })),
    }
  },
})

answer(Exam.ACTIVITY_CAN_START_HELP, ({ activityId }, { user, db, envelope }) => {
  const activity = activityById(activityId) ?? refuse('NOT_FOUND', '活动不存在或已结束')
  // Ownership is checked first, so a user who already has the package is refused even if a help is
  // still running.
  if (isOwned(activity, user, db)) refuse('auth', '已有相关资料包')

  const running = runningHelp({ activityId }, user, db)
  // The result code tells the two successful answers apart: "run" comes with the id of the running
  // help, while a plain true means that none is running.
  if (running) envelope.resultCode = 'run'
  return running ? { helpId: running.id } : true
})

// Only the first activity is shown. Taking it with slice gives an empty list, not an error, when
// the class has none.
answer(Exam.GET_HEAD_MATERIAL_GROUP_LIST, ({ tclassId }, call) => ({
  areaList: activitiesIn(tclassId).slice(0, 1).map(({ id, name, contents }) => {
    // The counts of each material are fetched once and then serve both totals.
    const counts = contents.map(material => countsOf(material, call.db))
    const totalOf = (what: 'views' | 'downloads') => sumOf(counts, one => one[what])
    return { id, areaName: name, viewNum: totalOf('views'), downs: totalOf('downloads') }
  }),
  materialList: materialsIn(tclassId).slice(0, IN_CORNER).map(material => itemOf(material, call)),
}))
