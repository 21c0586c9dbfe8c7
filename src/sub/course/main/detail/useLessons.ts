import { computed, reactive, shallowRef, watch } from 'vue'
import type { ChapterNode } from '@/api/course'
import type { NodeId } from '@/components/tree'
import { leavesOf, pathTo } from '@/components/tree'
import { lessonState } from '@/features/bank/lessons'
import { useLessonStart } from '@/features/course/useLessonStart'
import type { VideoOptions } from '@/features/video/videoOptions'
import { usePage } from '@/shell/page'
import { changeQuery } from '@/shell/stack'
import type { CourseState } from './useCourse'

interface Ways {
  play: (options: VideoOptions) => void
  resume: () => void
  /** `offerPurchase` is for locked lessons, `offerWeChat` for trial lessons that require customer service as a contact in WeChat. */
  offerPurchase: (isTap: boolean) => void
  offerWeChat: () => void
}

/** Decides which lesson plays: by the user's taps, by the address, and after the end of a lesson. */
export function useLessons(course: Pick<CourseState, 'detail' | 'chapters' | 'hasBuy' | 'hasWeChat'>, ways: Ways) {
  const page = usePage()
  const { query } = page
  const all = computed(() => leavesOf(course.chapters ?? []))
  const byId = (id?: number | string) => all.value.find(lesson => lesson.id === Number(id))

  const open = shallowRef<ReadonlySet<NodeId>>(new Set())
  /** The lesson that was chosen last, even if it is locked. */
  const selected = shallowRef<ChapterNode>()
  /** Id of the knowledge point of the last chosen lesson that has one. */
  const pointId = shallowRef<number>()
  const playing = useLessonStart(ways)

  const trial = computed(() => all.value.find(({ tryPlay }) => tryPlay === 'Y'))
  const lastStudied = computed(() => all.value.findLast(({ lastStudy }) => lastStudy))

  const mayPlay = ({ tryPlay }: ChapterNode) => course.hasBuy || tryPlay === 'Y'
  const stateOf = (lesson: ChapterNode) => lessonState(lesson, course.hasBuy, course.hasWeChat)
  const markOf = (lesson: ChapterNode) => playing.markOf(lesson, course.hasBuy, course.hasWeChat)

  function reveal({ id }: ChapterNode) {
    open.value = new Set([...open.value, ...pathTo(course.chapters!, id)])
  }

  /** Users who come from a knowledge point do not see the purchase at the first locked lesson. */
  let sparesOffer = query.sourcePage === 'lore'

  function select(lesson: ChapterNode, isTap = false) {
    selected.value = lesson
    if (lesson.loreIds) pointId.value = Number.parseInt(lesson.loreIds)
    reveal(lesson)
    // without a lesson in its address, the page opens without playing one
    if (query.chapterId && mayPlay(lesson)) changeQuery(page, { chapterId: lesson.id })
    if (mayPlay(lesson)) void playing.play(lesson)
    else if (sparesOffer) sparesOffer = false
    else ways.offerPurchase(isTap)
  }

  /** Plays a lesson. Does nothing if there is no lesson, or if the user may not play it. */
  function start(lesson?: ChapterNode) {
    if (lesson && mayPlay(lesson)) select(lesson)
  }

  /** Plays the next lesson, unless the user has just chosen another one. */
  function playNext() {
    if (!playing.wanted) start(all.value[all.value.findIndex(({ id }) => id === playing.current?.id) + 1])
  }

  /** Opens the lesson that the address asks for. This needs the detail, which says whether the course is bought. */
  function follow() {
    const linked = byId(query.chapterId)
    const [first] = all.value
    reveal(linked ?? first)
    if (query.sourcePage !== 'StudyPath') return linked && select(linked)

    const last = lastStudied.value ?? byId(course.detail!.lastStudyChapterId)
    return last ? start(last) : select(first)
  }
  watch(() => !!course.detail && all.value.length > 0, follow, { once: true })

  return reactive({
    open,
    selected,
    pointId,
    current: computed(() => playing.current),
    trial,
    lastStudied,
    stateOf,
    markOf,
    isStudied: playing.isStudied,
    tap: (lesson: ChapterNode) => stateOf(lesson) === 'wechat' ? ways.offerWeChat() : select(lesson, true),
    /** Continues where the user stopped, or begins with the first lesson. Without a purchase, plays the first trial lesson. */
    begin: () => start(course.hasBuy ? lastStudied.value ?? all.value[0] : trial.value),
    playNext,
  })
}

export type Lessons = ReturnType<typeof useLessons>
