import { randomBytes, randomInt } from 'node:crypto'
import { eq, lte } from 'drizzle-orm'
import type { Captcha, CaptchaAnswer } from '@/api/user'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { refuse } from '../../http/answer'
import { MINUTE } from '../../time'
import { captchas } from './tables'

const LASTS = 5 * MINUTE
const LENGTH = 4
const [WIDTH, HEIGHT] = [80, 40]

/**
 * Characters that are not mistaken for one another, as strokes from point to point. A point is its column (0 to 4)
 * and its row (0 to 6).
 */
const STROKES = {
  A: '06 20 46, 14 34', E: '40 00 06 46, 03 33', F: '40 00 06, 03 33', H: '00 06, 40 46, 03 43', K: '00 06, 40 03 46',
  L: '00 06 46', M: '06 00 23 40 46', N: '06 00 46 40', T: '00 40, 20 26', X: '00 46, 40 06', Y: '00 23 40, 23 26',
  4: '36 30 04 44',
}

type Letter = keyof typeof STROKES
const LETTERS = Object.keys(STROKES) as Letter[]

/** No hand sets a point twice at the same place. */
const waver = (place: number) => (place + randomInt(-8, 9) / 10).toFixed(1)

function drawLetter(letter: Letter, at: number): string {
  const [left, top, slant] = [8 + at * 17, randomInt(7, 14), randomInt(-5, 6) / 10] // neighbours don't touch
  const strokes = STROKES[letter].split(', ').map(stroke => stroke.split(' ').map(([column, row]) =>
    `${waver(left + Number(column) * 3 + (3 - Number(row)) * slant)} ${waver(top + Number(row) * 3.4)}`))
  return strokes.map(points => `M${points.join('L')}`).join('')
}

const drawLetters = (text: string) => [...text].map((letter, at) => drawLetter(letter as Letter, at)).join('')

const drawScratch = () => `M0 ${randomInt(HEIGHT)}L${WIDTH} ${randomInt(HEIGHT)}`

/** The letters are one path among scratches, so that the file does not spell them. */
const draw = (text: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}"><rect width="100%" height="100%" fill="#eef3ff"/>
  <path d="${drawScratch()}${drawScratch()}" stroke="#9db8dc"/>
  <path d="${drawLetters(text)}" fill="none" stroke="#24507f" stroke-width="2.2" stroke-linecap="round" stroke-linejoin="round"/></svg>`

export function newCaptcha(db: Db): Captcha {
  const captchaToken = randomBytes(12).toString('hex')
  const text = Array.from({ length: LENGTH }, () => LETTERS[randomInt(LETTERS.length)]).join('')
  db.delete(captchas).where(lte(captchas.until, Date.now())).run()
  db.insert(captchas).values({ token: captchaToken, text, until: Date.now() + LASTS }).run()
  return { captchaToken, imageBase64: `data:image/svg+xml;BASE64,${Buffer.from(draw(text)).toString('base64')}` }
}

/** A captcha serves once, whatever the answer. */
export function checkCaptcha({ captchaToken = '', inputCode = '' }: Partial<CaptchaAnswer>, call: Call) {
  const meant = eq(captchas.token, captchaToken)
  const captcha = call.db.select().from(captchas).where(meant).get()
  call.evenIfRefused(() => call.db.delete(captchas).where(meant).run())
  if (!inputCode) refuse('CAPTCHA_ERROR', '请输入图形验证码')
  if (!captcha || captcha.until < Date.now()) refuse('CAPTCHA_ERROR', '图形验证码已失效，请重新输入')
  if (captcha.text !== inputCode.toUpperCase()) refuse('CAPTCHA_ERROR', '图形验证码错误')
}
