import { signBody } from '@/api/cipher'
import type { CloudVideo } from '@/api/video'
import { siteConfig } from '@/config/siteConfig'
import { httpRequest } from '@/shell/http'
import { log } from '@/shell/log'
import { aesHelper } from '@/utils/comm/core/aesHelper'

export interface CloudTicket {
  vid: string
  ts?: number
  sign?: string
  /** Whether the video belongs to the second of the app's two accounts. */
  isSecondAccount: boolean
}

/** Finds a video in the video cloud. The account's key is decrypted only to sign this request, and never leaves the phone. */
export async function findCloudVideo({ vid, ts, sign, isSecondAccount }: CloudTicket): Promise<CloudVideo | 'refused' | 'failed'> {
  const key = isSecondAccount ? siteConfig.polyvSubSet.secretKey : siteConfig.polyvSet.secretkey
  const { statusCode, data } = await httpRequest({
    url: `${siteConfig.videoHost}/${encodeURIComponent(vid)}`,
    method: 'GET',
    data: { ts, sign, proof: signBody(vid, aesHelper.aesDecode2(key)) },
  })
  if (statusCode === 401) log.debug(isSecondAccount ? '设置子账号token失败：' : '设置token失败：', data)
  if (statusCode === 403) return 'refused'
  return statusCode === 200 && (data as CloudVideo | null)?.levels?.length ? data as CloudVideo : 'failed'
}
