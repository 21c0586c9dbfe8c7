import { reactive } from 'vue'
import { User } from '@/api'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

/** The types of menu entries with a switch: push messages, offers, and downloads over Wi-Fi. Nothing else reads `wifi`. */
export type Switch = 'notice' | 'mknotice' | 'wifi'

export const isSwitch = (type?: string): type is Switch => type === 'notice' || type === 'mknotice' || type === 'wifi'

/** Reads and changes the switches that the service stores for the user. */
const KEPT = {
  notice: {
    read: () => $req.getData(User.GET_APP_SEND_STATE_IS_OPEN),
    async change(isOn: boolean) {
      const { model, resultMsg } = await $req.post(isOn ? User.USER_OPEN_APP_SEND_MSG : User.USER_CLOSE_APP_SEND_MSG)
      return { isDone: !!model, resultMsg }
    },
  },
  mknotice: {
    async read() {
      const { extraInfoMap } = await $req.post(User.GET_USER_INFO)
      return extraInfoMap && extraInfoMap.receiveMkt === 'Y'
    },
    async change(isOn: boolean) {
      const { resultCode, resultMsg } = await $req.post(User.SET_RECEIVE_MKT, { receiveMkt: isOn ? 'Y' : 'N' })
      return { isDone: resultCode === 'SUCCESS', resultMsg }
    },
  },
}

/** The switches of the settings page. The service stores `notice` and `mknotice`, the phone stores `wifi`. */
export function useSwitches() {
  const switches = reactive({ notice: false, mknotice: false, wifi: !$cache.getStorageSync('Comm.IS_CLOSE_WIFI_DOWN') })

  /** Reads a switch from the service. If the user has changed the switch meanwhile, the user's value stays. */
  async function read(name: keyof typeof KEPT) {
    const before = switches[name]
    const isOn = $cache.isLoginSync() ? await KEPT[name].read() : false
    if (switches[name] === before) switches[name] = isOn ?? before
  }

  function readSwitches() {
    void read('notice')
    void read('mknotice')
  }

  /** After a success, sets the switch to the value that this request has sent, because `read` may have changed it meanwhile. */
  async function toggle(name: Switch) {
    const isOn = !switches[name]
    if (name === 'wifi') {
      switches.wifi = isOn
      return $cache.setStorageSync('Comm.IS_CLOSE_WIFI_DOWN', !isOn)
    }
    if (!$cache.isLoginSync(true)) return

    const { isDone, resultMsg } = await KEPT[name].change(isOn)
    if (!isDone) return layer.info(resultMsg || '设置失败')

    switches[name] = isOn
    layer.info('设置成功')
  }

  return { switches, readSwitches, toggle }
}
