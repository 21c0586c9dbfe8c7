import { reactive } from 'vue'
import { useDialog } from '@/composables/useDialog'
import { BrandPages, Pages } from '@/config/pages'
import type { OperateType } from '@/shell/floatingMode'
import { floatingWindow } from '@/shell/floatingWindow'
import { onShow } from '@/shell/page'
import type { Capture } from '@/shell/photo'
import { $cache } from '@/utils/cache/userCache'
import { globalData } from '@/utils/comm/core/globalData'
import { route } from '@/utils/comm/core/route'

/** The settings of the floating search window. All users of the phone share them. */
interface LayeSet {
  /** Whether the window is on. */
  pop: boolean
  otype: OperateType
  /** 1: the phone had granted both permissions at the last check. */
  isAllowPop?: number
}

type SettingsPage = Parameters<typeof floatingWindow.openApplyCenter>[0]

const PERMISSIONS = {
  window: {
    title: '使用“悬浮窗”权限说明',
    content: '在悬浮窗搜题服务场景，将快捷搜题按钮以悬浮窗形式显示在其他页面上面',
    gtype: 1 as SettingsPage,
  },
  background: {
    title: '使用“后台弹出界面”权限说明',
    content: '点击悬浮窗搜题后，需要从其他应用回到本应用显示搜题结果',
    gtype: 2 as SettingsPage,
  },
}

/** Opens the search tab, which opens the right page for the capture. If the text search is already open, it takes the text itself. */
function searchCapture({ imgPath }: { imgPath?: string }) {
  $cache.setPageData('Ask.GATH_INFO', { gatherType: 1, imgPath } satisfies Capture)
  if (imgPath || route.getPageRoute() !== Pages.TEXT_SEARCH) route.toUrl(BrandPages.SEARCH_TAB, { isPreRep: false })
}

/** The switch and the mode of the floating search window. Only this function starts the window. */
export function useFloatingSearch() {
  const stored = $cache.getStorageSync<Partial<LayeSet>>('Comm.USER_SET_LAYE') || {}
  const layeSet = reactive<LayeSet>({ ...stored, pop: !!stored.pop, otype: stored.otype === 2 ? 2 : 1 })
  const dialog = useDialog()
  let isGoAllow = false

  function change(fields: Partial<LayeSet>) {
    $cache.setStorageSync('Comm.USER_SET_LAYE', Object.assign(layeSet, fields))
    globalData.isOpenAlert = layeSet.pop
    if (layeSet.pop) floatingWindow.showSoutiPop({ operateType: layeSet.otype, onCapture: searchCapture })
    else floatingWindow.hideSoutiPop()
  }

  /** Turns the window on if the phone allows it, otherwise off. */
  function checkPop() {
    const { alertPow, windowPow } = floatingWindow.checkLayerPow()
    const isAllowed = alertPow && windowPow
    change({ pop: isAllowed, isAllowPop: Number(isAllowed) })
  }

  /** Explains why a permission is needed, and offers to open the phone's settings. */
  async function explain({ gtype, ...words }: typeof PERMISSIONS.window) {
    if (await dialog.ask({ ...words, confirmText: '去开启' }) === 'confirm') setPow(gtype)
  }

  function toggle() {
    const { alertPow, windowPow } = floatingWindow.checkLayerPow()
    if (layeSet.pop) change({ pop: false })
    else if (!alertPow) void explain(PERMISSIONS.window)
    else if (!windowPow) void explain(PERMISSIONS.background)
    else checkPop()
  }

  function setPow(gtype: SettingsPage) {
    isGoAllow = true
    void floatingWindow.openApplyCenter(gtype)
  }

  onShow(() => {
    const waitsForStart = layeSet.pop && !globalData.isOpenAlert // the window was on when the app was last closed
    if (isGoAllow || waitsForStart) checkPop()
    isGoAllow = false
  })

  return { layeSet, toggle, setPow, setMode: (otype: OperateType) => change({ otype }) }
}
