import { reactive, shallowReactive, shallowRef } from 'vue'
import { Course } from '@/api'
import type { ChapterNode } from '@/api/course'
import type { LessonMark } from '@/features/bank/lessons'
import { lessonState } from '@/features/bank/lessons'
import type { VideoOptions } from '@/features/video/videoOptions'
import { lessonOptions } from '@/features/video/videoOptions'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

interface Player {
  play: (options: VideoOptions) => void
  /** Goes on after a pause, and from the beginning after the end. */
  resume: () => void
}

/** Gets the leave to watch a lesson and hands it to the player. Only then does the lesson count as studied. */
export function useLessonStart(player: Player) {
  /** Waiting for its leave to play; in the player. */
  const wanted = shallowRef<ChapterNode>()
  const current = shallowRef<ChapterNode>()
  const begun = shallowReactive(new Set<number>())
  /** What plays by itself after that one. */
  let following: ChapterNode[] = []
  /** The leave may have expired, so a tap on the lesson in the player asks for a new one. */
  let hasFailed = false

  async function play(lesson: ChapterNode, next: ChapterNode[] = []) {
    if (lesson.id === wanted.value?.id) return

    wanted.value = lesson.id === current.value?.id && !hasFailed ? undefined : lesson
    if (!wanted.value) return player.resume()

    const auth = await $req.getData(Course.PLAY_AUTH, { chapterId: lesson.id, youke: 'N' })
    if (wanted.value !== lesson) return

    wanted.value = undefined
    if (!auth) return layer.info('加载视频失败，请重试')

    current.value = lesson
    following = next
    hasFailed = false
    begun.add(lesson.id)
    player.play(lessonOptions(auth, lesson.name))
    void $req.getData(Course.ADDSTUDY, { chapterId: lesson.id })
  }

  /** Unless the user has just picked another. */
  function playNext() {
    const [next, ...rest] = following
    if (next && !wanted.value) void play(next, rest)
  }

  function markOf(lesson: ChapterNode, hasBuy: boolean, hasWeChat: boolean): LessonMark {
    if (lesson.id === (wanted.value ?? current.value)?.id) return 'playing'
    if (!hasBuy) return lessonState(lesson, hasBuy, hasWeChat)
    if (lesson.lastStudy && !current.value) return 'last'
    return lesson.study || begun.has(lesson.id) ? 'studied' : 'open'
  }

  return reactive({ wanted, current, play, playNext, markOf, noteFailure: () => hasFailed = true })
}

export type LessonStart = ReturnType<typeof useLessonStart>
