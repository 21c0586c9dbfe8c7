import type { Ref } from 'vue'
import { onBeforeUnmount, reactive, readonly, toRefs, watch } from 'vue'
import { clamp } from './drag'

/** One video, as a page hands it to the video area. It is the cloud's, the second vendor's, or else given by its address. */
export interface VideoOptions {
  videoTitle?: string
  /** The id at the video cloud or at the second vendor. */
  vid?: string
  isPolyvVideo?: boolean
  /** The cloud's ticket; a downloaded video plays without. */
  timestamp?: number
  sign?: string
  /** Chooses the cloud's account. */
  platId?: number
  isDkyVideo?: boolean
  siteid?: string
  vc?: string
  sdksid?: string
  playSrc?: string
  /** Where to begin, in seconds. */
  initTime?: number
  /** False takes the button for the full screen away. */
  isShowFull?: boolean
  /** A video given by address has no choice of speed. */
  isHideRate?: boolean
}

interface PlayerEvents {
  /** The length is known. */
  prepared: () => void
  started: () => void
  ended: () => void
  failed: () => void
}

/** The darkest picture can still be made out. */
const LEAST_LIGHT = 0.25

/** So much is left to play of a video that is moved to its end, in seconds: only playing ends it. */
const LAST_MOMENT = 0.2

const NO_VIDEO = { position: 0, duration: 0, buffered: 0, hasFailed: false }

/** An iPhone leaves the volume to its own buttons. */
export function takesVolume() {
  const video = document.createElement('video')
  video.volume = 0.5
  return video.volume === 0.5
}

/** The phone's player, whatever the source: what it is doing, and what can be asked of it. Times are in seconds. */
export function useVideoPlayer(element: Readonly<Ref<HTMLVideoElement | null>>, events: PlayerEvents) {
  const state = reactive({ ...NO_VIDEO, isPlaying: false, isLoading: false, rate: 1, volume: 1, brightness: 1 })
  const video = () => element.value!
  const hasPicture = () => video().readyState > HTMLMediaElement.HAVE_NOTHING

  function play() {
    state.isPlaying = true
    if (!video().src) return // it starts when it has come

    video().play().catch((error: DOMException) => {
      if (error.name !== 'AbortError') state.isPlaying = false // such as a browser that waits for a tap
    })
  }

  function pause() {
    state.isPlaying = false
    video().pause()
  }

  function seek(seconds: number) {
    if (hasPicture()) video().currentTime = state.position = clamp(seconds, 0, state.duration - LAST_MOMENT)
  }

  /** Lets go of the video, and of its connection. */
  function close() {
    video().removeAttribute('src')
    video().load()
    Object.assign(state, NO_VIDEO, { isPlaying: false, isLoading: false })
  }

  /** Until the next video has its address. */
  function wait() {
    close()
    state.isLoading = true
  }

  /** Speed and volume stay, and so does a pause. */
  function open(address: string, position: number) {
    Object.assign(state, { position, isLoading: true, hasFailed: false })
    video().src = address
    if (state.isPlaying) play()
  }

  function fail() {
    Object.assign(state, { hasFailed: true, isPlaying: false, isLoading: false })
    events.failed()
  }

  function setRate(rate: number) {
    video().playbackRate = video().defaultPlaybackRate = state.rate = rate
  }

  function setVolume(volume: number) {
    video().volume = state.volume = clamp(volume, 0, 1)
  }

  /** A browser cannot reach the screen's light, so the picture is dimmed instead. */
  function setBrightness(brightness: number) {
    state.brightness = clamp(brightness, 0, 1)
    video().style.filter = `brightness(${LEAST_LIGHT + (1 - LEAST_LIGHT) * state.brightness})`
  }

  const listeners: Partial<Record<keyof HTMLMediaElementEventMap, () => unknown>> = {
    loadedmetadata() {
      state.duration = video().duration
      if (state.position) video().currentTime = state.position // an earlier seek would stop the video in WebKit
      events.prepared()
    },
    canplay: () => state.isLoading = false,
    waiting: () => state.isLoading = true,
    // also the browser's own controls and a headset start and stop it
    play: () => state.isPlaying = !video().paused,
    pause: () => state.isPlaying = !video().paused,
    playing: events.started,
    timeupdate: () => hasPicture() && (state.position = video().currentTime),
    progress() {
      const { buffered } = video()
      state.buffered = buffered.length && buffered.end(buffered.length - 1)
    },
    ended: events.ended,
    error: fail,
  }

  watch(element, (video, _, onGone) => {
    const listening = new AbortController()
    for (const [name, listener] of Object.entries(listeners)) video?.addEventListener(name, listener, { signal: listening.signal })
    onGone(() => listening.abort())
  }, { flush: 'sync' })
  onBeforeUnmount(close)

  return readonly({ ...toRefs(state), wait, open, close, fail, play, pause, seek, setRate, setVolume, setBrightness })
}

export type VideoPlayer = ReturnType<typeof useVideoPlayer>
