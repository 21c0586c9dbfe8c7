// Makes missing sample films and handouts: `npx tsx scripts/films/make.ts`. To make a film again, delete its files first.
// It needs ffmpeg and the font Noto Sans CJK.
import { execFileSync } from 'node:child_process'
import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from '@playwright/test'
import { filmOf, lessonsWithSlides } from '../../service/content/courses'
import type { Film } from '../../service/content/films'
import { films, HEIGHTS, SECONDS_A_SLIDE } from '../../service/content/films'
import { launchOptions } from '../../tests/chromium'

const FOLDER = 'service/content/films/files'

/** A soft sound at every slide, so that a change of volume can be heard. */
const CHIME = `0.2*sin(2*PI*660*t)*exp(-5*mod(t\\,${SECONDS_A_SLIDE}))`

/**
 * The title page is a section too, so a film with 3 slides has 4 sections, while the footers count
 * from 1 / 3 to 3 / 3.
 */
const slidesOf = ({ title, slides }: Film) => `
  <style>${readFileSync(new URL('slides.css', import.meta.url), 'utf8')}</style>
  <section class="title"><h1>${title}</h1><p>考点精讲 · 示例课</p></section>
  ${slides.map(({ heading, points }, at) => `
    <section>
      <h2>${heading}</h2>
      ${points.map(point => `<p>${point}</p>`).join('')}
      <footer>${title} · ${at + 1} / ${slides.length}</footer>
    </section>`).join('')}`

/**
 * Each picture lasts SECONDS_A_SLIDE, and the sound has no end of its own, so -t sets the length.
 * At 5 frames a second, -g asks for a key frame at least once in the time of a slide, which keeps
 * jumps within the film quick. The width -2 follows from the height and stays even, as yuv420p
 * needs.
 */
function encode({ name, seconds }: Film, pictures: string, height: number) {
  execFileSync('ffmpeg', [
    '-y', '-loglevel', 'error',
    '-framerate', `1/${SECONDS_A_SLIDE}`, '-i', join(pictures, `${name}-%d.png`),
    '-f', 'lavfi', '-i', `aevalsrc=${CHIME}:sample_rate=8000`,
    '-t', String(seconds),
    '-vf', `fps=5,scale=-2:${height},format=yuv420p`,
    '-c:v', 'libx264', '-tune', 'stillimage', '-crf', '30', '-g', String(5 * SECONDS_A_SLIDE),
    '-c:a', 'aac', '-b:a', '6k',
    '-movflags', '+faststart',
    join(FOLDER, `${name}-${height}.mp4`),
  ])
}

mkdirSync(FOLDER, { recursive: true })
const pictures = mkdtempSync(join(tmpdir(), 'slides-'))
const browser = await chromium.launch(launchOptions)
const page = await browser.newPage({ viewport: { width: 1280, height: 720 } })

const isMissing = (file: string) => !existsSync(join(FOLDER, file))

// Handouts are checked apart from the films, so deleting only a PDF makes only the PDF again.
for (const film of lessonsWithSlides.map(filmOf).filter(({ name }) => isMissing(`${name}.pdf`))) {
  await page.setContent(slidesOf(film))
  await page.pdf({ path: join(FOLDER, `${film.name}.pdf`), preferCSSPageSize: true, printBackground: true })
}

// The file of the first height stands for the whole film: if it is missing, all heights are
// encoded, and -y overwrites those that exist.
for (const film of films.filter(({ name }) => isMissing(`${name}-${HEIGHTS[0]}.mp4`))) {
  await page.setContent(slidesOf(film))
  // The numbers start at 0 and have no gaps, as ffmpeg expects for the %d in encode.
  for (const [at, slide] of (await page.locator('section').all()).entries()) {
    await slide.screenshot({ path: join(pictures, `${film.name}-${at}.png`) })
  }
  for (const height of HEIGHTS) encode(film, pictures, height)
}

await browser.close()
rmSync(pictures, { recursive: true })
