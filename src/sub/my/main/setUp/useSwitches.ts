import { reactive } from 'vue'
import { User } from '@/api'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

/** By the type of their menu entry: pushed messages, offers, downloads. */
export type Switch = 'notice' | 'mknotice' | 'wifi'

export const isSwitch = (type?: string): type is Switch => type === 'notice' || type === 'mknotice' || type === 'wifi'

const REQUESTS = {
  async notice(isOn: boolean) {
    const { model, resultMsg } = await $req.post(isOn ? User.USER_OPEN_APP_SEND_MSG : User.USER_CLOSE_APP_SEND_MSG)
    return { isDone: !!model, resultMsg }
  },
  async mknotice(isOn: boolean) {
    const { resultCode, resultMsg } = await $req.post(User.SET_RECEIVE_MKT, { receiveMkt: isOn ? 'Y' : 'N' })
    return { isDone: resultCode === 'SUCCESS', resultMsg }
  },
}

/** Two switches that the service keeps for the user, missing until it has told them, and one that the phone keeps. */
export function useSwitches() {
  const switches = reactive<Partial<Record<Switch, boolean>>>({ wifi: !$cache.getStorageSync('Comm.IS_CLOSE_WIFI_DOWN') })
  let changes = 0

  async function readSwitches() {
    const before = changes
    const [wantsPush, { resultCode, extraInfoMap }] = $cache.isLoginSync()
      ? await Promise.all([$req.getData(User.GET_APP_SEND_STATE_IS_OPEN), $req.post(User.GET_USER_INFO)])
      : [false, { resultCode: 'SUCCESS', extraInfoMap: { receiveMkt: 'N' } }]
    if (before !== changes) return

    if (wantsPush !== null) switches.notice = wantsPush ?? !!switches.notice
    if (resultCode === 'SUCCESS') switches.mknotice = extraInfoMap ? extraInfoMap.receiveMkt === 'Y' : !!switches.mknotice
  }

  /** A switch takes the value that its request asked for, however many are on their way. */
  async function toggle(name: Switch) {
    const isOn = !switches[name]
    if (name === 'wifi') {
      switches.wifi = isOn
      return $cache.setStorageSync('Comm.IS_CLOSE_WIFI_DOWN', !isOn)
    }
    if (!$cache.isLoginSync(true)) return
    if (switches[name] === undefined) {
      await readSwitches()
      return switches[name] ?? layer.loadFailed()
    }

    const { isDone, resultMsg } = await REQUESTS[name](isOn)
    if (!isDone) return layer.info(resultMsg || '设置失败')

    changes += 1
    switches[name] = isOn
    layer.info('设置成功')
  }

  return { switches, readSwitches, toggle }
}
