import { Common } from '@/api'
import type { NamedClass } from '@/api/common'
import { siteConfig } from '@/config/siteConfig'
import { describeDocument } from '@/shell/documentHead'
import { onHide, onShow, usePage } from '@/shell/page'
import { setClassByPath } from '@/utils/bus/comm/examClass'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

const getListTKD = ({ name, examName }: NamedClass, kind: string) => ({
  title: `${examName}${name}${kind} - ${siteConfig.appName}`,
  keywords: [`${name}${kind}`, `${name}题库`, `${examName}${kind}`].join(','),
  description: `${examName}《${name}》${kind}，在线做题，每道题都有答案和解析。`,
})

/**
 * As a web page, a list is found by search engines: it describes itself to them, and who comes from one stands in
 * the subject that the address names by its `code`. Gives the step that settles both; in the app it does nothing.
 */
export function useWebListing(kind: string) {
  const { query, isTop } = usePage()
  let subject: NamedClass | null = null
  let withdraw = () => {}

  function setTKD() {
    withdraw()
    if (subject && isTop()) withdraw = describeDocument(getListTKD(subject, kind))
  }

  onShow(setTKD)
  onHide(() => withdraw())

  return async () => {
    const chosenCode = $cache.getExamClass()?.tCode
    const code = query.code || chosenCode
    if (!$cache.getSystemInfo().isWeb || !code) return

    subject = await $req.getData(Common.GET_TCLASS_BY_CODE, { code })
    if (subject && code !== chosenCode) await setClassByPath(subject.classPath)
    setTKD()
  }
}
