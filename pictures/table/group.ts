import * as scene from '../scenes.ts'
import { colourful, disc, type Gradient, ground, ink, line, paint, type Pictures } from '../shapes.ts'
import { close } from './common.ts'

/** Under the white name of a bank. */
const COVERS: Gradient[] = [
  paint.deepBlue, paint.red, paint.night, ['#157a45', '#0d5730'], ['#6a3fd0', '#48279b'], ['#0b7285', '#08505e'], ['#b4306a', '#82204b'], ['#9a5b00', '#6e4100'],
]

export const group: Pictures = {
  '/group/buy_head.png': scene.placard(750, 360, 'users-group', paint.red),
  '/group/close.png': close,
  '/group/closeA.png': disc('x', ink.shade),
  '/group/coupon.png': scene.coupon,
  ...Object.fromEntries(COVERS.map((colours, at) => [`/group/cover_${at + 1}.png`, ground(210, 190, colours, 'book')])),
  '/group/gift.png': colourful('gift'),
  '/group/glow.png': scene.glow,
  '/group/group.png': scene.placard(750, 420, 'users-group', paint.orange),
  '/group/invite_head.png': scene.placard(750, 360, 'gift', paint.deepBlue),
  '/group/left-img.png': scene.flourish('left'),
  '/group/locked.png': disc('lock', ink.pale),
  '/group/menu_group.png': colourful('people-community'),
  '/group/menu_referral.png': colourful('gift-card'),
  '/group/menu_team.png': colourful('people-team'),
  '/group/none.png': scene.quiet('people-community'),
  '/group/right-img.png': scene.flourish('right'),
  '/group/shareQun.png': scene.quiet('people-chat'),
  '/group/step_invite.png': colourful('people-add'),
  '/group/step_open.png': colourful('checkmark-circle'),
  '/group/step_pay.png': colourful('receipt'),
  '/group/user_default.png': scene.stranger(ink.soft, '#a9c6f0'),
  '/group/xclose.png': close,
  '/group/zl.png': line('file-text', ink.accent),
}
