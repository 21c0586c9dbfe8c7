import { computed } from 'vue'
import { User } from '@/api'
import type { InvitationQuery } from '@/api/promotion'
import { useBusy } from '@/composables/useBusy'
import { useRecord } from '@/composables/useRecord'
import { siteConfig } from '@/config/siteConfig'
import { saveToAlbum } from '@/shell/files'
import { permision } from '@/utils/bus/comm/permision'
import { briefly } from '@/utils/comm/core/briefly'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { readPng } from '@/utils/comm/core/webMessages'

/** The user's invitation code, as text and as a picture to scan. `page` opens after the scan; by default, it is the home page. */
export function useInvitationCode(page?: string) {
  const { model, status, refusal, load: askForCode } = useRecord((query: InvitationQuery) =>
    $req.post(User.GET_INVITATION_CODE, { appid: siteConfig.appWxAppid, page, ...query }))

  let coming: Promise<boolean> | undefined
  /** Loads the code. Calls during a request wait for the same request. */
  const load = (query: InvitationQuery) => coming ??= askForCode(query).finally(() => coming = undefined)

  const invCode = computed(() => model.value?.invCode)
  const codeImg = computed(() => model.value && `data:image/png;base64,${model.value.wxCodeImg}`)

  async function savaImg() {
    if (!await permision.isAuthStore()) return

    const picture = readPng(codeImg.value)
    if (!picture) layer.info('二维码保存失败')
    else if (await saveToAlbum(picture, `${Date.now()}.png`)) layer.info('二维码保存成功')
  }

  /** Runs `action` once there is a code, which invitations need. If the code is missing, `ask` loads it first. */
  const { run: withCode } = useBusy(async (action: () => unknown, ask: () => Promise<unknown>) => {
    if (!invCode.value) await briefly(ask())
    if (invCode.value) await action()
    else layer.info('邀请码生成失败，请重新打开页面')
  })

  return { invCode, codeImg, status, refusal, load, savaImg, withCode }
}
