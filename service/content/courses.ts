/** The video courses. They are made from the knowledge points and past papers of every subject that has questions. */
import type { ExamClass } from './catalogue'
import { classById, examOf, namesOfClass } from './catalogue'
import { filmFor } from './films'
import type { Paper } from './papers'
import { papersOf, PaperType } from './papers'
import { isForRegion, pointPath, pointTree } from './pool'
import { knowledgePoints } from './questions'
import type { KnowledgePoint } from './types'

/** A chapter or a section. Without children, it is a lesson. */
export interface Unit {
  id: number
  courseId: number
  name: string
  children: Unit[]
  /** The knowledge point that the lesson teaches. */
  pointId?: number
  /** Set if the lesson can be watched without a purchase: by everybody, or by users who have added customer service in WeChat. */
  trial?: 'open' | 'wechat'
}

export interface Course {
  id: number
  kind: number
  subject: ExamClass
  /** The end of the name, such as "精讲班". */
  title: string
  name: string
  /** In fen; 0 is free. */
  price: number
  listPrice: number
  days: number
  teacher: string
  learners: number
  /** The purpose of the course, and the people for whom it is made. */
  aim: string
  audience: string
  /** The code of the province, if the course is only for one province. */
  region?: string
  chapters: Unit[]
  lessons: Unit[]
}

/** The last two digits of a course's id. Courses on chapters have 11, 12 … (`topic` + 1 …), courses on past papers have 21, 22 … */
export const CourseKind = { lectures: 1, guide: 2, exercises: 3, sprint: 4, coached: 5, topic: 10, pastPaper: 20 } as const

export const courseIdOf = (subjectId: number, kind: number) => subjectId * 100 + kind

type Outline = Pick<Unit, 'name' | 'pointId' | 'trial'> & { children?: Outline[] }

type Plan = Pick<Course, 'kind' | 'title' | 'price' | 'aim' | 'audience'>
  & Partial<Pick<Course, 'listPrice' | 'days' | 'region'>>
  & { outline: Outline[], trials?: Unit['trial'][] }

const TEACHERS = ['周明远', '陈静', '林海峰', '许文清', '高岚']
const NUMERALS = '一二三四五六七八九十'

/** Subjects with a coached class, and with a course for each chapter and each past paper. */
const LARGE_SUBJECTS = [1011, 1012]

const numbered = (outline: Outline[], unit: string) =>
  outline.map((part, at) => ({ ...part, name: `第${NUMERALS[at]}${unit} ${part.name}` }))

const lessonOn = ({ id, name }: KnowledgePoint, ending = ''): Outline => ({ name: name + ending, pointId: id })

const sectionsIn = (chapter: KnowledgePoint) =>
  numbered(chapter.children.map(({ name, children }) => ({ name, children: children.map(point => lessonOn(point)) })), '节')

/** A lesson for each section. */
const bySection = (tree: KnowledgePoint[], ending: string) =>
  numbered(tree.map(({ name, children }) => ({ name, children: children.map(section => lessonOn(section, ending)) })), '章')

const everySubjectsPlans = (tree: KnowledgePoint[]): Plan[] => [
  {
    kind: CourseKind.lectures,
    title: '教材精讲班',
    price: 19900,
    listPrice: 29900,
    aim: '按教材章节逐个讲解考点，每个考点配一道典型例题，把概念、规定和考法一次讲清。',
    audience: '第一次报考，或希望从头梳理一遍教材的考生。',
    outline: numbered(tree.map(chapter => ({ name: chapter.name, children: sectionsIn(chapter) })), '章'),
    trials: ['open', 'open', 'wechat'],
  },
  {
    kind: CourseKind.guide,
    title: '备考导学课',
    price: 0,
    aim: '了解考试怎么考、教材怎么读，再定一份自己做得到的复习计划。',
    audience: '刚开始备考、还不知道从哪里下手的考生。',
    outline: [
      { name: '认识考试', children: [{ name: '题型与分值' }, { name: '复习计划怎么定' }] },
      { name: '各章导读', children: tree.map(chapter => lessonOn(chapter, '导读')) },
    ],
  },
  {
    kind: CourseKind.exercises,
    title: '习题强化班',
    price: 12900,
    listPrice: 16900,
    aim: '以题带点，逐节讲解常考题和易错题，说明每个选项为什么对、为什么错。',
    audience: '已经学完一遍教材，做题仍然容易出错的考生。',
    outline: bySection(tree, '习题精析'),
    trials: ['open'],
  },
  {
    kind: CourseKind.sprint,
    title: '考前冲刺班',
    price: 9900,
    days: 90,
    aim: '每章一讲，只串讲高频考点和必须记住的数字。',
    audience: '距离考试不到一个月，需要快速过一遍重点的考生。',
    outline: tree.map(chapter => lessonOn(chapter, '串讲')),
  },
]

const coachedPlan = (tree: KnowledgePoint[]): Plan => ({
  kind: CourseKind.coached,
  title: '无忧通关班',
  price: 59900,
  aim: '老师带学全部章节，每章附讲义，随学习包提供。',
  audience: '希望有人带着学、按计划完成复习的考生。',
  outline: bySection(tree, '带学'),
  trials: ['open'],
})

const topicPlan = (chapter: KnowledgePoint, at: number): Plan => ({
  kind: CourseKind.topic + at + 1,
  title: `${chapter.name}专题`,
  price: 5900,
  listPrice: 7900,
  days: 180,
  aim: `集中讲透“${chapter.name}”一章的全部考点。`,
  audience: '只有这一章薄弱，不需要整套课程的考生。',
  outline: sectionsIn(chapter),
  trials: ['open'],
})

/** The course on a past paper. The one for the latest year is free. */
const pastPaperPlan = ({ year, region, sections }: Paper, at: number, [latest]: Paper[]): Plan => ({
  kind: CourseKind.pastPaper + at + 1,
  title: `${year}年${region ? '本省' : ''}真题解析`,
  price: year === latest.year ? 0 : 2990,
  days: 180,
  region,
  aim: `按题型逐题讲解${year}年真题，分析命题思路和失分原因。`,
  audience: '做完真题后，想弄懂每一道错题的考生。',
  outline: sections.map(({ title }) => ({ name: `${title}解析` })),
})

const lessonsIn = (units: Unit[]): Unit[] => units.flatMap(unit => unit.children.length ? lessonsIn(unit.children) : unit)

function courseOf(subject: ExamClass, { outline, trials = [], ...plan }: Plan): Course {
  const id = courseIdOf(subject.id, plan.kind)
  let lastId = id * 1000
  const unitOf = ({ children = [], ...part }: Outline): Unit => ({ id: lastId += 1, courseId: id, ...part, children: children.map(unitOf) })

  const chapters = outline.map(unitOf)
  const lessons = lessonsIn(chapters)
  trials.forEach((trial, at) => lessons[at].trial = trial)

  return {
    id,
    subject,
    name: `${examOf(subject.id)!.shortName}《${subject.shortName}》${plan.title}`,
    listPrice: plan.price,
    days: 365,
    teacher: TEACHERS[(subject.id + plan.kind) % TEACHERS.length],
    learners: 800 + id * 617 % 9000,
    chapters,
    lessons,
    ...plan,
  }
}

function plansOf(subjectId: number): Plan[] {
  const tree = pointTree(subjectId)
  if (!LARGE_SUBJECTS.includes(subjectId)) return everySubjectsPlans(tree)

  const pastPapers = papersOf(subjectId, { region: 'beijing', type: PaperType.past })
  return [...everySubjectsPlans(tree), coachedPlan(tree), ...tree.map(topicPlan), ...pastPapers.map(pastPaperPlan)]
}

export const courses = [...knowledgePoints.keys()].flatMap(id => plansOf(id).map(plan => courseOf(classById(id)!, plan)))

const coursesById = new Map(courses.map(course => [course.id, course]))
const lessonsById = new Map(courses.flatMap(({ lessons }) => lessons).map(lesson => [lesson.id, lesson]))

/** The names under which people search for a course. */
export const namesOfCourse = ({ name, subject, teacher }: Course) => [name, ...namesOfClass(subject.id), teacher, `${teacher[0]}老师`]

export const courseById = (id: number | string) => coursesById.get(Number(id))
export const lessonById = (id: number | string) => lessonsById.get(Number(id))

/** The film of a lesson. If its knowledge point has no film, the film of the section or the chapter is used. */
export const filmOf = ({ name, pointId }: Unit) => filmFor(pointId ? pointPath(pointId).map(point => point.name).reverse() : [name])

/** Lessons with slides as a handout: the first lesson of each chapter in a coached class. */
export const lessonsWithSlides = courses
  .filter(({ kind }) => kind === CourseKind.coached)
  .flatMap(({ chapters }) => chapters.map(({ children }) => children[0]))

/** Whether a class is in this category, exam or subject. Always true without a `classId`. */
export const standsIn = ({ classPath }: ExamClass, classId?: number | string) => !classId || classPath.includes(`-${classId}-`)

export function coursesOf(classId: number | string = '', region?: string) {
  const asked = Number(classId)
  return courses.filter(course => standsIn(course.subject, asked) && isForRegion(course, region))
}
