import { ref } from 'vue'
import { User } from '@/api'
import type { CaptchaAnswer } from '@/api/user'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

/** A picture with characters that the user has to type. Some requests are only accepted with them. */
export function useImageCaptcha() {
  /** Data URL of the picture; empty until the first one has been loaded. */
  const picture = ref('')
  const typed = ref('')
  let captchaToken = ''

  /** Loads another picture. If this fails, the old one stays. */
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
    typed.value = '' // the typed text belonged to the old picture
  }

  /** Fields that have to be added to the request. */
  const answer = (): CaptchaAnswer => ({ captchaToken, inputCode: typed.value })

  return { picture, typed, renew, answer }
}
