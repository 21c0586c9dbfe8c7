/*
 * Assigns a drawing to each picture path under /course, and to one under /static. An entry is
 * either built here from an icon name and a colour, or taken ready-made from the scenes and the
 * common pictures. The helpers of shapes.ts only return a size and a draw function, so a misspelt
 * icon name throws when the picture is drawn, not when the table is loaded.
 */
import * as scene from '../scenes.ts'
import { colourful, cover, disc, ink, line, type Pictures } from '../shapes.ts'
import { close, folded, opened, service, videoCourse } from './common.ts'

/**
 * The icon name has to be in the set that its helper reads: line and disc use the plain icons,
 * colourful and cover the colourful ones.
 */
export const course: Pictures = {
  '/course/course_meau1.png': colourful('library'),
  '/course/course_meau2.png': colourful('gift'),
  '/course/course_meau3.png': videoCourse,
  '/course/course_meau4.png': service,
  '/course/course_so_delete.png': close,
  '/course/det_der_add.png': folded,
  '/course/det_der_an.png': opened,
  '/course/det_kcst_hover.gif': scene.playing,
  '/course/down_ded.png': line('circle-check', ink.right),
  '/course/down_in.gif': scene.fetching,
  '/course/down_pause_w.png': disc('player-pause-filled', ink.shade),
  '/course/down_un.png': line('download', ink.grey),
  '/course/down_un_w.png': disc('download', ink.shade),
  '/course/full_screen@2x.png': line('maximize', ink.white),
  '/course/h5pop_remove.png': line('trash', ink.grey),
  '/course/min_dw.png': line('map-pin', ink.main),
  '/course/pack_cour2.png': cover('book-database'),
  '/course/pack_cour3.png': cover('search-sparkle'),
  '/course/pack_cour4.png': cover('clipboard-text-edit'),
  '/course/pack_cust.png': line('headset'),
  '/course/pause@2x.png': line('player-pause-filled', ink.white),
  '/course/play.png': line('player-play', ink.main),
  '/course/privilege_cha.png': line('x', ink.pale),
  '/course/privilege_gou.png': line('check', ink.main),
  '/course/privilege_gouh.png': line('check', ink.gold),
  '/course/start@2x.png': line('player-play-filled', ink.white),
  '/course/task.png': line('cloud-download', ink.white),
  '/course/video_default.png': cover('video'),
  '/course/yxb_default.png': cover('library'),
  '/course/yxb_time.png': line('clock', ink.grey),
  '/course/yxq_icon.png': line('history'),

  '/static/skin/forward.png': line('player-track-next-filled', ink.white),
}
