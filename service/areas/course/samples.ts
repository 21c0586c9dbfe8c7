/*
 * Fills the database with sample orders, studied lessons, notes, claimed coupons and a service
 * contact. Order lines and studies are made by the functions that real requests use, so they
 * follow the same rules; the other rows are inserted directly. The two courses are looked up while
 * the module loads, before any sample is written.
 */
import { courseIdOf, CourseKind } from '../../content/courses'
import { samples } from '../../database/samples'
import { daysAgo } from '../../time'
import { HAN, WANG, ZHAO } from '../account/samples'
import { sampleOrder } from '../purchase/samples'
import { claimedCoupons, serviceContacts } from '../purchase/tables'
import { comboLine, courseLine } from './product'
import { noteStudy } from './progress'
import { findCourse } from './rights'
import { courseNotes } from './tables'

const EXERCISES = findCourse(courseIdOf(1011, CourseKind.exercises))
const LAW = findCourse(courseIdOf(1012, CourseKind.lectures))

/** Sample notes: the course, the index of the lesson in the course, and the text. */
const NOTES = [
  [EXERCISES, 0, '组织结构图看指令关系，项目结构图看项目组成，别再记反了。'],
  [EXERCISES, 0, '矩阵组织有两个指令源，直线组织只有一个。'],
  [EXERCISES, 0, '施工组织总设计由项目负责人主持编制。'],
  [EXERCISES, 1, '总时差最小的工作是关键工作。'],
  [EXERCISES, 1, '自由时差不会大于总时差。'],
  [EXERCISES, 1, '双代号网络图里的虚工作不占时间，也不耗资源。'],
  [EXERCISES, 1, '压缩工期只能压关键工作，还要留意关键线路会不会变。'],
  [EXERCISES, 2, 'PDCA：计划、实施、检查、处置。'],
  [EXERCISES, 2, '排列图找主要问题，因果分析图找原因。'],
  [EXERCISES, 2, '检验批是质量验收的最小单位。'],
  [EXERCISES, 2, '隐蔽工程在隐蔽前通知监理验收。'],
  [LAW, 0, '效力从高到低：宪法、法律、行政法规。'],
  [LAW, 1, '这一节概念多，周末再听一遍。'],
] as const

samples('bought courses', (db) => {
  sampleOrder('KC202600004', courseLine(EXERCISES.id), HAN, db)
  // comboLine expects the id of a combo, so this relies on a combo that has the same id as the
  // subject.
  sampleOrder('KC202600005', comboLine(LAW.subject.id), HAN, db)
  // The order counts: the lesson noted last, the third one of EXERCISES, becomes the last study of
  // this user.
  for (const lesson of [...LAW.lessons.slice(0, 2), ...EXERCISES.lessons.slice(0, 3)]) noteStudy(lesson, HAN, db)

  // Three notes share a day, the oldest first: notes 0 to 2 are 6 days old, and note 12 is 6 - 4 =
  // 2 days old. Later notes thus also get larger ids, by which the lists sort.
  db.insert(courseNotes).values(NOTES.map(([{ id, subject, lessons }, at, content], count) => (
    { uid: HAN.uid, courseId: id, lessonId: lessons[at].id, tclassId: subject.id, content, addTime: daysAgo(6 - Math.floor(count / 3)) }
  ))).run()
})

samples('course coupons', (db) => {
  db.insert(claimedCoupons).values([21, 22, 23].map(couponId => ({ uid: ZHAO.uid, couponId, addTime: daysAgo(7) }))).run()
})

samples('contact in WeChat', db => db.insert(serviceContacts).values({ uid: WANG.uid }).run())
