import type { ModalOptions } from '@/shell/notice'
import { showModal, showToast } from '@/shell/notice'

const BUTTON_COLOR = '#FFD000'

export const LOAD_FAILED = '加载失败，请检查网络后重试'

/** The app's toasts and modals. */
export const layer = {
  /** Kind 1 shows the success icon. A service may refuse without giving a reason. */
  info: (text?: string, kind: number | string = 0) =>
    showToast({ title: text || '系统开小差了，请重试', icon: Number(kind) === 1 ? 'success' : 'none', duration: 2000 }),

  success: (text: string) => layer.info(text, 1),

  /** For a tap whose data did not come. */
  loadFailed: () => layer.info(LOAD_FAILED),

  /** True when the user confirmed. */
  showModal: (options: ModalOptions) => showModal({
    ...options,
    cancelColor: options.showCancel === false ? options.cancelColor : BUTTON_COLOR,
    confirmColor: options.confirmColor ?? BUTTON_COLOR,
  }),
}
