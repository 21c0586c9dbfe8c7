import { onBackPress } from '@/shell/page'
import { back } from '@/shell/stack'
import { route } from '@/utils/comm/core/route'
import { useDialog } from './useDialog'

/** A page asks before it closes over what was typed and not saved. `leave` is for the arrow of its title bar. */
export function useUnsaved(content: () => unknown) {
  const dialog = useDialog()
  const copy = () => JSON.stringify(content())
  let saved = copy()

  const hasChanged = () => copy() !== saved
  const markSaved = () => void (saved = copy())

  async function leave() {
    const answer = hasChanged()
      ? await dialog.ask({ content: '内容还没有提交，确定要离开吗？', confirmText: '继续编辑', cancelText: '离开' })
      : 'cancel'
    if (answer === 'cancel' && !back()) route.goExamHome()
  }

  onBackPress((source) => {
    if (source !== 'key' || !hasChanged()) return false

    void leave()
    return true
  })

  return { leave, markSaved }
}
