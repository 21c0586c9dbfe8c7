/** 1: a tap on the button takes a screenshot. 2: a tap gives no picture, because the user has copied a text. */
export type OperateType = 1 | 2

export interface FloatingMode {
  operateType: OperateType
  onCapture: (capture: { imgPath?: string }) => void
}
