import type { Ref } from 'vue'
import { computed, nextTick, reactive } from 'vue'
import type busVideo from './busVideo.vue'
import type { PlayStatus } from './busVideo.vue'
import type { VideoOptions } from './videoOptions'

/** Functions for a page that plays lessons in `busVideo`. The page passes `listeners` to this component by `v-on`. */
export function useLessonPlayer(video: Readonly<Ref<InstanceType<typeof busVideo> | null>>, playNext: () => unknown) {
  /** Scrolls up to the video, which stays in place except on a phone on its side. */
  function showVideo() {
    const bar = video.value?.$el.closest('.under-bar')
    if (!bar || video.value!.isFull || getComputedStyle(bar).position !== 'static') return

    bar.closest('.page-frame').scrollIntoView()
  }

  return reactive({
    /** Whether the player has received a lesson. */
    hasPlay: computed(() => !!video.value?.isLoad),
    isPlaying: computed(() => !!video.value?.isPlaying),
    isFull: computed(() => !!video.value?.isFull),

    play(options: VideoOptions) {
      video.value?.loadVideo(options)
      void nextTick(showVideo) // after the page has scrolled to the lesson
    },
    resume: () => video.value?.playBtnClick(true),
    toggle: () => video.value?.playBtnClick(!video.value.isPlaying),

    listeners: {
      onPlayStatus: ({ detail }: PlayStatus) => detail.playbackState === 'complete' && playNext(),
      onEnded: playNext,
      onPlayNextVideo: playNext,
    },
  })
}
