/*
 * Answers four endpoints about menus, updates, one system parameter and letters from users.
 * Loading the module is enough to register them, since `answer` puts each handler into a shared
 * map. The first two also set the result code of the envelope, and what doesn't fit into an
 * update's model travels in `extraInfoMap`.
 */
import { AppConfig } from '@/api'
import { addresses } from '../addresses'
import type { Call } from '../answer'
import { answer, refuse } from '../answer'
import { menuTree } from '../content/menus'
import { privacyCatalogue } from '../content/privacy'
import type { Update } from '../state'
import { nextId } from '../state'

/** Two endpoints of this host have a code of their own for a success. */
const succeed = ({ envelope }: Call) => envelope.resultCode = '200'

const flag = ({ isForced }: Update) => isForced ? 'Y' : 'N'

answer(AppConfig.GET_CONFIG, ({ code }, call) => {
  const tree = menuTree(call.origin)
  // Only the root and its direct children are searched; a code from deeper in the tree gives an
  // empty list.
  const node = [tree, ...tree.children ?? []].find(node => node.code === code)
  succeed(call)
  return node ? [node] : []
})

answer(AppConfig.GET_NEWS_VERSION, ({ patchVersion }, call) => {
  const { newApp, newPatch } = call.state
  const updates = `${addresses(call.origin).config}/updates`
  succeed(call)
  // Numbers within a version are compared as numbers, so 1.10 is newer than 1.9. An equal version
  // gives 0 and offers no patch.
  if (newPatch && newPatch.version.localeCompare(patchVersion, 'en', { numeric: true }) > 0) {
    call.envelope.extraInfoMap = { newPatchUrl: `${updates}/${newPatch.version}.patch`, newPatchForcedUpdate: flag(newPatch) }
  }
  return newApp && {
    versionNum: newApp.version,
    forcedUpdate: flag(newApp),
    descripe: newApp.notes?.replaceAll('\n', '\r\n'),
    url: `${updates}/${newApp.version}.app`,
  }
})

answer(AppConfig.GET_SYS_PARAM, ({ code }) =>
  code === 'thz_privacy_list' ? privacyCatalogue : refuse('NO_PARAM', `没有参数：${code}`))

answer(AppConfig.RECORD, ({ feedbackType, content }, { state }) => {
  state.letters.push({ id: nextId(state), kind: feedbackType, content, addTime: Date.now() })
})
