/*
 * Supplies the drawings for the paths under /group, partly from single icons and partly from
 * scenes that take a size, an icon name or colours. The table is spread into the one of all
 * pictures, where a later table wins if two hold the same path.
 */
import * as scene from '../scenes.ts'
import { colourful, disc, ink, line, paint, type Pictures } from '../shapes.ts'

/**
 * Both discs have a white icon, but ink.shade is half transparent and lets the picture below show
 * through, while ink.pale is opaque.
 */
export const group: Pictures = {
  '/group/buy_head.png': scene.placard(750, 360, 'users-group', paint.red),
  '/group/closeA.png': disc('x', ink.shade),
  '/group/coupon.png': scene.coupon,
  '/group/gift.png': colourful('gift'),
  '/group/glow.png': scene.glow,
  '/group/group.png': scene.placard(750, 420, 'users-group', paint.orange),
  '/group/invite_head.png': scene.placard(750, 360, 'gift', paint.deepBlue),
  '/group/left-img.png': scene.flourish('left'),
  '/group/locked.png': disc('lock', ink.pale),
  '/group/menu_group.png': colourful('people-community'),
  '/group/menu_referral.png': colourful('savings'),
  '/group/menu_team.png': colourful('people-team'),
  '/group/none.png': scene.quiet('people-community'),
  '/group/right-img.png': scene.flourish('right'),
  '/group/shareQun.png': scene.quiet('people-chat'),
  '/group/step_invite.png': colourful('people-add'),
  '/group/step_open.png': colourful('checkmark-circle'),
  '/group/step_pay.png': colourful('receipt'),
  '/group/user_default.png': scene.stranger(ink.soft, '#a9c6f0'),
  '/group/zl.png': line('file-text', ink.accent),
}
