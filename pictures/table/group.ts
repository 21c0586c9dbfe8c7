import * as scene from '../scenes.ts'
import { disc, ink, line, paint, type Pictures } from '../shapes.ts'
import { close } from './common.ts'

export const group: Pictures = {
  '/group/close.png': close,
  '/group/closeA.png': disc('x', ink.shade),
  '/group/group.png': scene.placard(750, 420, 'users-group', paint.orange),
  '/group/left-img.png': scene.flourish('left'),
  '/group/none.png': scene.quiet('people-community'),
  '/group/right-img.png': scene.flourish('right'),
  '/group/shareQun.png': scene.quiet('people-chat'),
  '/group/user_default.png': scene.stranger(ink.soft, '#a9c6f0'),
  '/group/xclose.png': close,
  '/group/zl.png': line('file-text', ink.accent),
}
