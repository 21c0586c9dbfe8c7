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

/** One for the phone, whoever is logged in. */
interface LayeSet {
  /** The window is on. */
  pop: boolean
  otype: OperateType
  /** 1: both permissions were there at the last look. */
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

/** The search tab opens the right page when the app comes to the front; the text search takes a text by itself. */
function searchCapture({ imgPath }: { imgPath?: string }) {
  $cache.setPageData('Ask.GATH_INFO', { gatherType: 1, imgPath } satisfies Capture)
  if (imgPath || route.getPageRoute() !== Pages.TEXT_SEARCH) route.toUrl(BrandPages.SEARCH_TAB, { isPreRep: false })
}

/** The switch of the floating search window and its mode. Nothing else starts the window. */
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

  /** On if the phone allows it, otherwise off. */
  function checkPop() {
    const { alertPow, windowPow } = floatingWindow.checkLayerPow()
    const isAllowed = alertPow && windowPow
    change({ pop: isAllowed, isAllowPop: Number(isAllowed) })
  }

  /** Why a permission is needed, and the way to the phone's page for it. */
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
    const waitsForStart = layeSet.pop && !globalData.isOpenAlert // it was on when the app last ended
    if (isGoAllow || waitsForStart) checkPop()
    isGoAllow = false
  })

  return { layeSet, toggle, setPow, setMode: (otype: OperateType) => change({ otype }) }
}
