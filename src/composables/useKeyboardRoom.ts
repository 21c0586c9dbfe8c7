import { onScopeDispose, ref } from 'vue'
import { onKeyboardHeight } from '@/shell/keyboard'
import { os } from '@/shell/system'

/** Height in pixels that a box at the lower edge leaves free for the keyboard. Always 0 on iOS, which moves the field up by itself. */
export function useKeyboardRoom() {
  const room = ref(0)
  if (os !== 'ios') onScopeDispose(onKeyboardHeight(height => room.value = height))
  return room
}
