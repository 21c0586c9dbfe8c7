import { layer } from '@/utils/comm/core/layer'

type Check = [isBad: boolean, text: string]

/** Shows the user the first error of a form. Returns true when there is one. */
export function showFirstError(checks: Check[]): boolean {
  const error = checks.find(([isBad]) => isBad)
  if (error) layer.info(error[1])
  return !!error
}

/** The check of an `AgreeRow`. */
export const mustAgree = (agreed: boolean): Check => [!agreed, '请先同意《服务协议》和《隐私政策》']
