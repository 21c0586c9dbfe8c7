import { computed, reactive, shallowRef, watch } from 'vue'
import type { ChapterNode } from '@/api/course'
import type { NodeId } from '@/components/tree'
import { leavesOf, pathTo } from '@/components/tree'
import { lessonState } from '@/features/bank/lessons'
import { useLessonStart } from '@/features/course/useLessonStart'
import type { VideoOptions } from '@/features/video/videoOptions'
import { usePage } from '@/shell/page'
import type { CourseState } from './useCourse'

interface Ways {
  play: (options: VideoOptions) => void
  resume: () => void
  /** For a lesson that is locked, and for a trial that asks for customer service in WeChat. */
  offerPurchase: (isTap: boolean) => void
  offerWeChat: () => void
}

/** Which lesson plays, and how one follows another. */
export function useLessons(course: Pick<CourseState, 'detail' | 'chapters' | 'hasBuy' | 'hasWeChat'>, ways: Ways) {
  const { query } = usePage()
  const all = computed(() => leavesOf(course.chapters ?? []))
  const byId = (id?: number | string) => all.value.find(lesson => lesson.id === Number(id))

  const open = shallowRef<ReadonlySet<NodeId>>(new Set())
  /** Picked last, also when it is locked. */
  const selected = shallowRef<ChapterNode>()
  /** The first knowledge point of that lesson; one without a point keeps the last. */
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

  /** Who comes from a knowledge point is not led to the purchase at once. */
  let sparesOffer = query.sourcePage === 'lore'

  function select(lesson: ChapterNode, isTap = false) {
    selected.value = lesson
    if (lesson.loreIds) pointId.value = Number.parseInt(lesson.loreIds)
    reveal(lesson)
    if (mayPlay(lesson)) void playing.play(lesson)
    else if (sparesOffer) sparesOffer = false
    else ways.offerPurchase(isTap)
  }

  /** A lesson that may not be played is passed over without a word. */
  function start(lesson?: ChapterNode) {
    if (lesson && mayPlay(lesson)) select(lesson)
  }

  /** Unless the user has just picked another. */
  function playNext() {
    if (!playing.wanted) start(all.value[all.value.findIndex(({ id }) => id === playing.current?.id) + 1])
  }

  /** What the address asks for depends on whether the course is bought, so it waits for the detail too. */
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
    tap: (lesson: ChapterNode) => stateOf(lesson) === 'wechat' ? ways.offerWeChat() : select(lesson, true),
    /** Where the user stopped, or from the beginning; without a purchase the first trial. */
    begin: () => start(course.hasBuy ? lastStudied.value ?? all.value[0] : trial.value),
    playNext,
    noteFailure: playing.noteFailure,
  })
}

export type Lessons = ReturnType<typeof useLessons>
