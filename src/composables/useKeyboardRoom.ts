import { onScopeDispose, ref } from 'vue'
import { onKeyboardHeight } from '@/shell/keyboard'
import { os } from '@/shell/system'

/** What a box at the lower edge leaves to the keyboard, in pixels. Nothing on iOS, which lifts the field by itself. */
export function useKeyboardRoom() {
  const room = ref(0)
  if (os !== 'ios') onScopeDispose(onKeyboardHeight(height => room.value = height))
  return room
}
