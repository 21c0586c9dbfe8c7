import type { Ref } from 'vue'
import { computed, reactive } from 'vue'
import type busVideo from './busVideo.vue'
import type { PlayStatus } from './busVideo.vue'
import type { VideoOptions } from './videoOptions'

/** Functions for a page that plays lessons in `busVideo`. The page passes `listeners` to this component by `v-on`. */
export function useLessonPlayer(video: Readonly<Ref<InstanceType<typeof busVideo> | null>>, playNext: () => unknown) {
  return reactive({
    /** Whether the player has received a lesson. */
    hasPlay: computed(() => !!video.value?.isLoad),
    isPlaying: computed(() => !!video.value?.isPlaying),
    isFull: computed(() => !!video.value?.isFull),

    play: (options: VideoOptions) => video.value?.loadVideo(options),
    resume: () => video.value?.playBtnClick(true),
    toggle: () => video.value?.playBtnClick(!video.value.isPlaying),

    listeners: {
      onPlayStatus: ({ detail }: PlayStatus) => detail.playbackState === 'complete' && playNext(),
      onEnded: playNext,
      onPlayNextVideo: playNext,
    },
  })
}
