import { ref } from 'vue'
import { useSearchGate } from '@/features/purchase/useSearchGate'
import { onBackPress, onHide, onShow, usePage } from '@/shell/page'
import { speech } from '@/shell/speech'
import { appConfigHelper } from '@/utils/bus/comm/appConfigHelper'
import { permision } from '@/utils/bus/comm/permision'
import { $cache } from '@/utils/cache/userCache'
import { globalData } from '@/utils/comm/core/globalData'

/**
 * Voice input of a search page, after the gate and the microphone permission. Android covers the page to ask for this
 * permission, so the input continues when the page shows again, also after a phone call.
 */
export function useVoiceInput(onText: (heard: string) => void) {
  const gate = useSearchGate()
  const page = usePage()
  const isListening = ref(false)
  const { isIos } = $cache.getSystemInfo()

  async function listen() {
    const settings = appConfigHelper.getAppPubConfig().baiduSpeech
    isListening.value = true
    const heard = await speech.listen(isIos ? settings?.ios : settings?.android)
    isListening.value = false
    if (!page.isTop()) return // the input ended because the page was hidden, so it continues later

    globalData.isAllowPow = false
    if (heard) onText(heard)
  }

  async function startVoice({ skipTip = false } = {}) {
    if (!await gate.mediaSearch('VOICE', { skipTip })) return

    const { granted, isOperate } = await permision.isAuthAudio()
    if (!granted) return

    globalData.isAllowPow = !isIos
    if (!isOperate) await listen()
  }

  onShow(() => {
    if (!globalData.isAllowPow) return

    globalData.isAllowPow = false // stays false until the microphone is open again, so that a refused permission is not requested again
    void startVoice({ skipTip: true })
  })
  onHide(speech.stop)
  onBackPress((source) => {
    globalData.isAllowPow = false
    const closesPanel = source === 'key' && isListening.value
    if (closesPanel) speech.stop()
    return closesPanel
  })

  return { startVoice, isListening }
}
