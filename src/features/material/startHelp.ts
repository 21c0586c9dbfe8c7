import { Exam } from '@/api'
import { siteConfig } from '@/config/siteConfig'
import { $req } from '@/utils/comm/core/request'
import { helpIdOf } from './links'

/** Describes the WeChat message that tells the user when the group is complete. */
export const msgParam = JSON.stringify({ miniprogramState: 'formal', appId: siteConfig.appWxAppid, templateId: siteConfig.groupTmplIds[0] })

type Start =
  | { kind: 'running', helpId: number }
  | { kind: 'owned' | 'failed', message: string }

/** Starts a group of friends who help to get a package. If the user already has a group, returns that group. */
export async function startHelp(activityId: number): Promise<Start> {
  const { resultCode, resultMsg, model } = await $req.post(Exam.ACTIVITY_START_HELP, { activityId, msgParam })
  if (model && (resultCode === 'SUCCESS' || resultCode === 'run')) return { kind: 'running', helpId: helpIdOf(model) }
  if (resultCode === 'auth') return { kind: 'owned', message: resultMsg || '已有相关资料包' }
  return { kind: 'failed', message: resultMsg || '系统繁忙' }
}
