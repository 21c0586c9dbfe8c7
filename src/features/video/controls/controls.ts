import type { VideoPlayer } from '@/shell/videoPlayer'

/** The props that the controls of all sources have. */
export interface ControlProps {
  player: VideoPlayer
  title: string
  isFull: boolean
}

const RATES = [0.5, 1, 1.5, 2]

export interface Choice {
  text: string
  value: number
}

export const rateChoices = (textOf: (rate: number) => string): Choice[] => RATES.map(value => ({ text: textOf(value), value }))
