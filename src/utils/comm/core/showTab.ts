import { brand } from '@/config/brand'
import { tabBar } from '@/shell/stack'

/** Shows the tab bar again, for brands with `showsTabBarAgain`. */
export function showTab() {
  if (brand.showsTabBarAgain) tabBar.hidden = false
}
