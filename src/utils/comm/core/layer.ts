import type { ModalOptions } from '@/shell/notice'
import { showModal, showToast } from '@/shell/notice'

const BUTTON_COLOR = '#FFD000'

export const LOAD_FAILED = '加载失败，请检查网络后重试'

/** The app's toasts and modals. */
export const layer = {
  /** Shows a toast; kind 1 has the success icon. Without a text, as when a service refuses without a reason, a general one is shown. */
  info: (text?: string, kind: number | string = 0) =>
    showToast({ title: text || '系统开小差了，请重试', icon: Number(kind) === 1 ? 'success' : 'none', duration: 2000 }),

  success: (text: string) => layer.info(text, 1),

  /** For a tap after which the data could not be loaded. */
  loadFailed: () => layer.info(LOAD_FAILED),

  /** Returns true when the user confirms. */
  showModal: (options: ModalOptions) => showModal({
    ...options,
    cancelColor: options.showCancel === false ? options.cancelColor : BUTTON_COLOR,
    confirmColor: options.confirmColor ?? BUTTON_COLOR,
  }),
}
