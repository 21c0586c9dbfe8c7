import type { Ref } from 'vue'
import { onScopeDispose, ref } from 'vue'
import { log } from './log'
import { blankCanvas, fileOf } from './photo'

/** "missing": the device has no camera, or the page may not use it, for example over plain http. */
export type CameraState = 'off' | 'starting' | 'on' | 'refused' | 'missing'

const BACK_CAMERA = { video: { facingMode: 'environment', width: { ideal: 2560 }, height: { ideal: 1920 } } }

const release = (stream?: MediaStream) => stream?.getTracks().forEach(track => track.stop())

async function openCamera(): Promise<MediaStream | 'refused' | 'missing'> {
  try {
    return await navigator.mediaDevices.getUserMedia(BACK_CAMERA)
  } catch (error) {
    log.debug('no camera', error)
    return (error as Error).name === 'NotAllowedError' ? 'refused' : 'missing'
  }
}

/** The phone's back camera, shown in a video element with `object-fit: cover`. */
export function useCamera(viewfinder: Readonly<Ref<HTMLVideoElement | null>>) {
  const state = ref<CameraState>('off')
  let stream: MediaStream | undefined
  let turn = 0

  function stop() {
    turn += 1
    release(stream)
    stream = undefined
    state.value = 'off'
  }

  async function start() {
    stop()
    const mine = turn
    state.value = 'starting'
    const opened = await openCamera()
    if (typeof opened === 'string') {
      if (mine === turn) state.value = opened
      return
    }
    if (mine !== turn || !viewfinder.value) return release(opened) // the user has left or has started the camera again meanwhile

    stream = opened
    viewfinder.value.srcObject = opened
    viewfinder.value.onloadeddata = () => mine === turn && (state.value = 'on')
  }

  /** Takes a photo of exactly the part that the viewfinder shows. */
  async function shoot(): Promise<Blob | null> {
    const video = viewfinder.value
    if (!video || state.value !== 'on') return null

    const { videoWidth, videoHeight, clientWidth, clientHeight } = video
    const scale = Math.min(videoWidth / clientWidth, videoHeight / clientHeight)
    const [width, height] = [Math.round(clientWidth * scale), Math.round(clientHeight * scale)]
    const pen = blankCanvas({ width, height })
    pen.drawImage(video, (width - videoWidth) / 2, (height - videoHeight) / 2)
    return fileOf(pen.canvas)
  }

  onScopeDispose(stop)

  return { state, start, stop, shoot }
}
