/*
 * Tests the picture table and the code around it: that each picture can be drawn, that the search
 * in source files reports just the paths no picture matches, and that writing a file keeps the
 * pixels of the drawing.
 */
import sharp from 'sharp'
import { expect, it } from 'vitest'
import { toFile, toSvg } from './draw.ts'
import { missingPictures } from './plugin.ts'
import type { Picture } from './shapes.ts'
import { pictures } from './table/index.ts'

it('finds every icon used in the table', () => {
  const unknown = Object.entries(pictures).flatMap(([path, picture]) => {
    // Errors are collected with their paths, so the first broken picture doesn't hide the others.
    try {
      toSvg(picture)
      return []
    } catch (error) {
      return [`${path}: ${error}`]
    }
  })
  expect(unknown).toEqual([])
})

// The sources are in single quotes, so `${…}` stays plain text, as the plugin reads it in a file.
it.each([
  ['setImgSrc(\'/comm/lec_back.png\')', [], 'none, because the table has the picture'],
  ['setImgSrc(\'/comm/lec_bach.png\')', ['/comm/lec_bach.png'], 'a misspelled name'],
  ['<img src="/static/images/exam/none.png">', ['/exam/none.png'], 'a complete address'],
  ['background: url(/static/images/exam/none.gif)', ['/exam/none.gif'], 'a path in a style'],
  ['`/avatar/${user.uid % 30}.png`', [], 'none, because pictures match the path with a variable'],
  ['`/avatar/face_${user.uid % 30}.png`', ['/avatar/face_${user.uid % 30}.png'], 'a path with a variable that no picture matches'],
  ['import face from "@/pages/my/face"', [], 'none, because the path is not that of a picture'],
])('finds in %s the missing pictures %j (%s)', (source, missing) => {
  expect(missingPictures(source)).toEqual(missing)
})

it.each([
  ['a picture', 1],
  ['an animation', 2],
])('the file of %s has the same pixels as the drawing', async (_, frames) => {
  const colours = ['#000', '#f00', '#0f0', '#00f', '#ff0', '#f0f', '#0ff', '#fff']
  const specks = Array.from({ length: 20000 }, (_, at) =>
    `<path d="M${at % 200} ${Math.floor(at / 200)}h1v1h-1z" fill="${colours[Math.floor(4 + 4 * Math.sin(at * at))]}"/>`).join('')
  // The time in the SVG comment makes the text of each frame different without changing a pixel.
  const picture: Picture = { width: 200, height: 100, frames, draw: time => `${specks}<!-- ${time} -->` }

  // Sharp reads only the first frame of an animation by default, hence the comparison with frame
  // 0. `ensureAlpha` gives both buffers four bytes per pixel.
  const readBack = await sharp(await toFile(toSvg(picture))).ensureAlpha().raw().toBuffer()
  const drawn = await sharp(Buffer.from(toSvg(picture)[0])).raw().toBuffer()
  expect(readBack.equals(drawn)).toBe(true)
})
