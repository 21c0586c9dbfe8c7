import { shallowRef } from 'vue'
import { Common } from '@/api'
import type { NamedClass } from '@/api/common'
import { siteConfig } from '@/config/siteConfig'
import { useDocumentDescription } from '@/shell/documentHead'
import { usePage } from '@/shell/page'
import { setClassByPath } from '@/utils/bus/comm/examClass'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

const getListTKD = ({ name, examName }: NamedClass, kind: string) => ({
  title: `${examName}${name}${kind} - ${siteConfig.appName}`,
  keywords: [`${name}${kind}`, `${name}题库`, `${examName}${kind}`].join(','),
  description: `${examName}《${name}》${kind}，在线做题，每道题都有答案和解析。`,
})

/**
 * For the web site: describes the list to search engines, and chooses the subject whose `code` is in the address. Returns the
 * function that does both. In the app, this function does nothing.
 */
export function useWebListing(kind: string) {
  const { query } = usePage()
  const subject = shallowRef<NamedClass | null>()

  useDocumentDescription(() => subject.value ? getListTKD(subject.value, kind) : undefined)

  return async () => {
    const chosenCode = $cache.getExamClass()?.tCode
    const code = query.code || chosenCode
    if (!$cache.getSystemInfo().isWeb || !code) return

    subject.value = await $req.getData(Common.GET_TCLASS_BY_CODE, { code })
    if (subject.value && code !== chosenCode) await setClassByPath(subject.value.classPath)
  }
}
