import { ref } from 'vue'
import { User } from '@/api'
import type { CaptchaAnswer } from '@/api/user'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

/** A picture of characters that a person reads and types, for requests that the service takes from nobody else. */
export function useImageCaptcha() {
  /** Its data address; empty before the first has come. */
  const picture = ref('')
  const typed = ref('')
  let captchaToken = ''

  /** Asks for a picture; when none comes, the old one stays. */
  async function renew() {
    const { resultCode, resultMsg, model } = await $req.post(User.GET_CAPTCHA_CODE, {
      codeLength: 4,
      imageHeight: 40,
      imageWidth: 80,
      type: 'rand',
    })
    if (resultCode !== 'SUCCESS' || !model) {
      if (resultMsg) layer.info(resultMsg)
      return
    }
    captchaToken = model.captchaToken
    picture.value = model.imageBase64.replace('BASE64', 'base64')
    typed.value = '' // it belonged to the old picture
  }

  /** What goes with the request. */
  const answer = (): CaptchaAnswer => ({ captchaToken, inputCode: typed.value })

  return { picture, typed, renew, answer }
}
