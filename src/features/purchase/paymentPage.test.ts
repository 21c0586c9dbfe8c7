/*
 * Loads the payment window of four host pages through the real manifest and checks that its bus
 * event opens the payment, and that nothing opens once the window is unmounted. The payment state
 * is shared between cases, so it is ended after each one.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, it } from 'vitest'
import { manifest } from '@/manifest'
import { loadPage } from '@/pageModules'
import { bus } from '@/shell/bus'
import { endPayment, openPayment } from '@/shell/payment'
import { relaunch, setManifest } from '@/shell/stack'
import { globalData } from '@/utils/comm/core/globalData'

const page = { payUrl: 'https://pay.example/order?orderId=A1', payApp: '微信支付' }

afterEach(endPayment)

it.each([
  ['vipBuy', 'subVipBuy', 'openVipPayWebview'],
  ['orderPayNew', 'subOrderPayNew', 'openOrderPayWebview'],
  ['vipManual', 'subVipManual', 'openPayManualWebview'],
  ['myOrder', 'subMyOrder', 'openPayMyOrderWebview'],
] as const)('the payment window of %s opens the payment pages that it receives, until it is closed', async (host, id, event) => {
  setManifest(manifest)
  relaunch(manifest.entry)
  const { path } = manifest.pages.find(({ path }) => path.endsWith(`/${host}`))!.windows!.find(window => window.id === id)!
  const component = await loadPage(path)
  const [first, second] = [mount(component), mount(component)] // the page is open twice

  first.unmount()
  // Reset so that the `true` expected below can only come from this emit, not from an earlier case
  // that left the global flag set.
  globalData.goPay = false
  bus.emit(event, page)
  expect(openPayment.value).toEqual(page)
  expect(globalData.goPay).toBe(true)

  endPayment()
  second.unmount()
  bus.emit(event, page)
  expect(openPayment.value).toBeUndefined()
})
