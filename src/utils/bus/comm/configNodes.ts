/** Turns the tree from the configuration host into the app's menus. */
import type { ConfigNode } from '@/api/appConfig'
import type { AppMenus, MenuEntry } from '@/utils/comm/core/globalData'

const GROUPS: Record<string, keyof AppMenus> = {
  app_index_top_menus: 'indexTop',
  app_index_menus: 'index',
  my_top_menus: 'myTopMenus',
  my_souti_menus: 'mySoutiMenus',
  my_exam_menus: 'myExamMenus',
  person_exam_menus: 'personExamMenus',
  my_course_menus: 'myCourseMenus',
  my_xxzl_menus: 'myLearnMater',
  my_set_menus: 'mySetMenus',
  app_my_setup: 'myset',
  app_course_index: 'course',
  app_exam_index: 'exam',
  app_plug_info: 'plugs',
  app_param: 'param',
  app_person_index_menus: 'personIndexMenus',
  my_util_tool: 'myUtilTool',
}

/** Throws an error if the node does not contain a list of pairs. */
export function readEntry({ jsonVal = '' }: ConfigNode): MenuEntry {
  // Broken text throws here. The callers in appConfigHelper.ts catch the error, so a single bad
  // node discards the whole reply.
  const pairs: { congfigName: string, value: string }[] = JSON.parse(jsonVal)
  return Object.fromEntries(pairs.map(({ congfigName, value }) => [congfigName, value]))
}

export function readGroups(nodes: ConfigNode[]): AppMenus {
  const groups: AppMenus = {}
  for (const node of nodes) {
    const children = node.children ?? []
    // A code that is missing from GROUPS gives undefined: the node itself is skipped, but its
    // children are still searched.
    const group = GROUPS[node.code]
    const isRecord = group === 'plugs' || group === 'param'
    // A menu without children is left out, so getConfig keeps the one it received earlier. The
    // plugs and param groups may carry their pairs in the node itself.
    if (group && (isRecord || children.length)) {
      Object.assign(groups, { [group]: children.length ? children.map(readEntry) : readEntry(node) })
    }
    // Menus can sit at any depth. A group found deeper replaces one of the same name found so far.
    if (!isRecord) Object.assign(groups, readGroups(children))
  }
  return groups
}
