import { brand } from '@/config/brand'
import { tabBar } from '@/shell/stack'

/** Brings the tab bar back, on brands that do so by themselves. */
export function showTab() {
  if (brand.showsTabBarAgain) tabBar.hidden = false
}
