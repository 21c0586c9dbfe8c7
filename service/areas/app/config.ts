import { AppConfig, Common } from '@/api'
import { addresses } from '../../addresses'
import { contentByCode } from '../../content/byCode'
import { addressConfigs, configs } from '../../content/configs'
import { menuTree } from '../../content/menus'
import { privacyCatalogue } from '../../content/privacy'
import { protocols } from '../../content/protocols'
import type { Call } from '../../http/answer'
import { answer, refuse, routes } from '../../http/answer'
import { protocolPage, textPage } from '../../http/pages'

/** Sets the code by which two endpoints of the configuration host report a success. */
export const succeed = ({ envelope }: Call) => envelope.resultCode = '200'

/** The entry for a code, or null. Names that every record inherits, such as "constructor", are not entries. */
const entryOf = <Entry>(record: Record<string, Entry>, code: string) => Object.hasOwn(record, code) ? record[code] : null

answer(AppConfig.GET_CONFIG, ({ code }, call) => {
  const tree = menuTree(call.origin)
  const node = [tree, ...tree.children ?? []].find(node => node.code === code)
  succeed(call)
  return node ? [node] : []
})

answer(AppConfig.GET_SYS_PARAM, ({ code }) =>
  code === 'thz_privacy_list' ? privacyCatalogue : refuse('NO_PARAM', `没有参数：${code}`))

const audiences = new Map<string, (call: Call) => boolean>()

/** Shows the content with this code only to users for whom `isFor` returns true. */
export const showOnlyTo = (code: string, isFor: (call: Call) => boolean) => void audiences.set(code, isFor)

answer(Common.GET_BY_CODE, (code, call) =>
  audiences.get(code)?.(call) === false ? null : entryOf(contentByCode(addresses(call.origin).home), code))

answer(Common.GET_CONFIG_BY_CODE, ({ code }, { origin }) => {
  const configJson = entryOf(configs, code) ?? entryOf(addressConfigs(origin), code)
  return configJson === null ? null : { configJson }
})

routes.get('/config/api/config/:page{showProtocol(New)?}', (c) => {
  const protocol = entryOf(protocols, c.req.query('type') ?? c.req.query('protocolId') ?? '')
  return protocol ? c.html(protocolPage(protocol)) : c.html(textPage('没有找到', '没有这份协议。'), 404)
})
