/*
 * Supplies the drawings for the paths under /doc. The icon of switch.png is white with nothing
 * behind it, so it shows only on a darker background.
 */
import * as scene from '../scenes.ts'
import { colourful, ink, line, type Pictures } from '../shapes.ts'

export const doc: Pictures = {
  '/doc/coupon_bg.png': scene.coupon,
  '/doc/coupon_btn.png': scene.seal,
  '/doc/group_bg.png': scene.placard(750, 1624, 'school'),
  '/doc/group_people1.png': colourful('person-available'),
  '/doc/group_people2.png': colourful('person-heart'),
  '/doc/list_tuan.png': colourful('people-community'),
  '/doc/switch.png': line('switch-horizontal', ink.white),
}
