/** For each source of videos, a function that finds the addresses for the player. */
import { siteConfig } from '@/config/siteConfig'
import { isWebAddress } from '@/shell/address'
import { videoDownloads } from '@/shell/videoDownloads'
import { findCloudVideo } from '@/utils/bus/course/videoCloud'
import type { VideoOptions } from './videoOptions'

export type SourceKind = 'cloud' | 'vendor' | 'plain'

export interface Stream {
  /** In the order of their quality, the lowest first. */
  addresses: string[]
  release?: () => void
}

type Adapter = (options: VideoOptions, isSecondAccount: boolean) => Promise<Stream | { errMsg: string }>

/**
 * A downloaded copy is preferred, because it needs neither a permission nor a network.
 * Without a copy, the request to the cloud is sent at once, before the page is rendered again.
 */
const cloud: Adapter = async ({ vid = '', timestamp: ts, sign }, isSecondAccount) => {
  const file = videoDownloads.isVideoExist({ vid }).exist && await videoDownloads.fileOf(vid)
  if (file) {
    const address = URL.createObjectURL(file)
    return { addresses: [address], release: () => URL.revokeObjectURL(address) }
  }
  if (!sign) return { errMsg: '视频文件已不在手机上，请删除后重新下载' }

  const video = await findCloudVideo({ vid, ts, sign, isSecondAccount })
  if (video === 'refused') return { errMsg: '播放授权已失效，请重新打开视频' }
  if (video === 'failed') return { errMsg: '视频加载失败，请检查网络' }
  return { addresses: video.levels.map(({ url }) => url) }
}

const vendor: Adapter = async ({ vid = '', siteid = '', vc: code = '', sdksid: sid = '' }) => {
  const path = [siteid, vid].map(encodeURIComponent).join('/')
  return { addresses: [`${siteConfig.videoHost}/vendor/${path}?${new URLSearchParams({ code, sid })}`] }
}

const plain: Adapter = async ({ playSrc = '' }) =>
  isWebAddress(playSrc) ? { addresses: [playSrc] } : { errMsg: '这个视频地址无法播放' }

export const adapters: Record<SourceKind, Adapter> = { cloud, vendor, plain }

export function kindOf({ isPolyvVideo, isDkyVideo }: VideoOptions): SourceKind {
  if (isPolyvVideo) return 'cloud'
  return isDkyVideo ? 'vendor' : 'plain'
}
