/** 1: a tap takes a picture of the screen. 2: it hands over nothing, for a text that the user has copied. */
export type OperateType = 1 | 2

export interface FloatingMode {
  operateType: OperateType
  onCapture: (capture: { imgPath?: string }) => void
}
