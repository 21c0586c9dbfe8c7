import { colourIcon, gradient, ink, lineIcon, paint, type Gradient, type Picture } from './shapes.ts'

const scene = (width: number, height: number, draw: Picture['draw'], frames?: number): Picture => ({ width, height, frames, draw })

const bar = (x: number, y: number, width: number, colour = '#e3e8ef', height = 14) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${height / 2}" fill="${colour}"/>`

/** The progress of one part of an animation: 0 before `from`, 1 after `to`. */
const phase = (time: number, from: number, to: number) => Math.min(1, Math.max(0, (time - from) / (to - from)))

/** The logo of the app: a boat with sails like an open book. */
const boat = (ink: string, wave: string) =>
  `<path d="M46 14v46H18C22 40 32 24 46 14z" fill="${ink}"/><path d="M52 22c14 8 24 22 27 38H52z" fill="${ink}" opacity=".75"/>
  <path d="M12 66h72l-8 12c-3 4-7 6-12 6H32c-5 0-9-2-12-6z" fill="${ink}"/><path d="M22 72q13-3 26 3q13-6 26-3" fill="none" stroke="${wave}" stroke-width="3" stroke-linecap="round"/>`

const iconOf = (colours: Gradient, mark: string) => scene(192, 192, () =>
  `${gradient('ground', colours)}<rect width="192" height="192" rx="44" fill="url(#ground)"/>${mark}`)

export const appIcon = (colours: Gradient) =>
  iconOf(colours, `<svg x="24" y="22" width="144" height="144" viewBox="0 0 96 96">${boat(ink.white, colours[0])}</svg>`)

/** An icon with square corners, for phones that round the corners themselves. */
export const withCorners = (icon: Picture) => scene(icon.width, icon.height, time =>
  `<rect width="100%" height="100%" fill="url(#ground)"/>${icon.draw(time)}`)

/** The icon of another brand: the subject that it teaches, above a river. */
export const schoolIcon = (name: string) => iconOf(paint.deepBlue, `${lineIcon(name, ink.white, 104, 44, 26)}
  <path d="M42 152q18-16 36 0t36 0t36 0" fill="none" stroke="#a9cbf7" stroke-width="9" stroke-linecap="round"/>`)

export const wideLogo = scene(524, 208, () =>
  `<svg x="170" y="4" width="184" height="184" viewBox="0 0 96 96">${boat(ink.main, ink.white)}</svg>
  <path d="M20 176q24-20 48 0t48 0t48 0M360 176q24-20 48 0t48 0t48 0" fill="none" stroke="#a9cbf7" stroke-width="10" stroke-linecap="round"/>`)

/** A colourful icon on a pale background, for an empty list, a wait or a refusal. */
export const quiet = (name: string, mark?: string) => scene(480, 360, () =>
  `<ellipse cx="240" cy="306" rx="170" ry="26" fill="${ink.soft}"/>
  <path d="M70 210c-8-70 50-82 84-112s96-50 144-12s112 30 118 92s-46 102-176 102S78 280 70 210z" fill="#f0f5fe"/>
  <circle cx="88" cy="92" r="10" fill="${ink.soft}"/><circle cx="404" cy="70" r="16" fill="${ink.soft}"/><circle cx="430" cy="240" r="8" fill="#c9dcfa"/>
  ${colourIcon(name, 192, 144, 96)}${mark ? colourIcon(mark, 88, 270, 212) : ''}`)

/** A face for a user's picture, made from a few hair styles and colours. */
export function face(style: number) {
  const grounds = ['#cfe3ff', '#ffe2b3', '#d5f2df', '#ffd9d2', '#e6dcff', '#cdeff2']
  const shirts = [ink.main, ink.accent, ink.right, '#e5674f', '#8a63d8', '#1f9aa8']
  const hair = ['#3a2f2b', '#5b4034', '#2b3347', '#7a4f2e', '#443a52'][style % 5]
  const cuts = [
    `<path d="M58 86c-6-38 12-56 40-56s44 20 36 56c-4-14-10-22-18-26c-14 8-34 8-46 4c-6 4-10 12-12 22z" fill="${hair}"/>`,
    `<path d="M54 124c-10-60 4-94 42-94s52 34 42 94h-14V72c-14 0-30-4-38-12c-4 8-10 12-18 14v50z" fill="${hair}"/>`,
    `<circle cx="96" cy="28" r="15" fill="${hair}"/><path d="M58 84c-4-32 12-48 38-48s42 16 38 48c-6-14-20-24-38-24s-32 10-38 24z" fill="${hair}"/>`,
    `<path d="M60 80c-8-24 2-36 12-38c4-12 32-18 46-6c16 0 22 20 14 44c-4-10-8-16-12-18c-16 4-36 2-46-4c-8 4-12 10-14 22z" fill="${hair}"/>`,
    `<path d="M56 108c-10-52 8-78 40-78s50 26 40 78l-10-4c4-18 2-30-4-40c-18 2-42-2-50-8c-4 10-8 26-6 48z" fill="${hair}"/>`,
  ]
  const glasses = `<g fill="none" stroke="${ink.dark}" stroke-width="3"><circle cx="81" cy="90" r="11"/><circle cx="111" cy="90" r="11"/><path d="M92 90h8"/></g>`
  return scene(192, 192, () =>
    `<rect width="192" height="192" fill="${grounds[style % 6]}"/>
    <path d="M36 192c0-38 26-54 60-54s60 16 60 54z" fill="${shirts[(style + 1 + Math.floor(style / 6)) % 6]}"/>
    <path d="M84 116h24v24q-12 14-24 0z" fill="#f0c09c"/><circle cx="96" cy="88" r="36" fill="#f9d3b4"/>
    <circle cx="81" cy="90" r="4" fill="${ink.dark}"/><circle cx="111" cy="90" r="4" fill="${ink.dark}"/>
    <path d="M86 106q10 8 20 0" fill="none" stroke="${ink.dark}" stroke-width="3" stroke-linecap="round"/>
    ${cuts[style % 5]}${style % 4 === 3 ? glasses : ''}`)
}

/** The picture of a user who has not chosen one. */
export const stranger = (ground: string, ink: string) => scene(192, 192, () =>
  `<rect width="192" height="192" fill="${ground}"/><circle cx="96" cy="76" r="34" fill="${ink}"/><path d="M32 192c0-44 28-64 64-64s64 20 64 64z" fill="${ink}"/>`)

/** The tick or cross under an answer, drawn like a teacher's stamp. */
export const stamp = (name: string, ink: string) => scene(160, 160, () =>
  `<g transform="rotate(-14 80 80)"><circle cx="80" cy="80" r="70" fill="none" stroke="${ink}" stroke-width="7"/>
  <circle cx="80" cy="80" r="58" fill="none" stroke="${ink}" stroke-width="2.5" stroke-dasharray="7 6"/>${lineIcon(name, ink, 84, 38, 38)}</g>`)

/** The tick in the lower right corner of a chosen card. */
export const corner = scene(96, 96, () =>
  `<path d="M96 0v72a24 24 0 0 1-24 24H0z" fill="${ink.main}"/>${lineIcon('check', ink.white, 44, 46, 46)}`)

/** A label on the corner of a card. */
export const tag = (colours: Gradient) => scene(240, 72, () =>
  `${gradient('ground', colours)}<path d="M0 0h216a24 24 0 0 1 24 24v48H36A36 36 0 0 1 0 36z" fill="url(#ground)"/>`)

/** The ornament on the left or right of a heading: a line with diamonds next to the text. */
export const flourish = (side: 'left' | 'right') => scene(144, 48, () =>
  `<g${side === 'right' ? ' transform="rotate(180 72 24)"' : ''}><path d="M4 24l84-4v8z" fill="#f5c277"/>
  <path d="M108 10l14 14l-14 14l-14-14z" fill="${ink.accent}"/><path d="M132 17l7 7l-7 7l-7-7z" fill="#f5c277"/></g>`)

export const diamonds = scene(96, 96, () =>
  `<path d="M48 22l26 26l-26 26l-26-26z" fill="${ink.main}"/><path d="M14 38l10 10l-10 10L4 48zM82 38l10 10l-10 10l-10-10z" fill="#a9cbf7"/>`)

/** The light behind a picture of a present. */
export const glow = scene(375, 375, () =>
  `<radialGradient id="light" gradientUnits="userSpaceOnUse" cx="187.5" cy="187.5" r="187.5"><stop stop-color="#ffe9bf"/><stop offset=".5" stop-color="#ffd98a" stop-opacity=".6"/><stop offset="1" stop-color="#ffd98a" stop-opacity="0"/></radialGradient>
  <circle cx="187.5" cy="187.5" r="120" fill="url(#light)"/>
  <circle cx="187.5" cy="187.5" r="93.5" fill="none" stroke="url(#light)" stroke-width="187" stroke-dasharray="18.36"/>`)

/** A ribbon with a present, above the text about a gift. */
export const ribbon = scene(520, 200, () =>
  `<path d="M10 96h90v72H10l26-36zM510 96h-90v72h90l-26-36z" fill="#d9482f"/>
  <rect x="60" y="72" width="400" height="80" rx="14" fill="#ff6a4a"/><path d="M84 90h352M84 134h352" stroke="#ffd0a8" stroke-width="3" stroke-dasharray="10 8"/>
  ${colourIcon('gift', 152, 184, 4)}`)

/** A coupon in an open envelope. The page writes its text on the paper; nothing is drawn at the lower edge. */
export const coupon = scene(750, 947, () =>
  `${gradient('paper', ['#fffaf0', '#ffe9c7'])}${gradient('envelope', ['#ff7a55', '#e8432c'])}
  <rect x="75" y="210" width="600" height="610" rx="36" fill="url(#envelope)"/><rect x="105" y="240" width="540" height="500" rx="24" fill="url(#paper)"/>
  <path d="M75 690q300 90 600 0v94a36 36 0 0 1-36 36H111a36 36 0 0 1-36-36z" fill="#d63a25"/>
  ${colourIcon('gift', 260, 245, 30)}
  <path d="M150 150l18 18l-18 18l-18-18zM600 110l14 14l-14 14l-14-14zM640 180l9 9l-9 9l-9-9z" fill="#ffd98a"/>`)

/** The background of a coupon's round button. */
export const seal = scene(180, 190, () =>
  `${gradient('gold', ['#ffe9b0', '#ffc65c'])}<circle cx="90" cy="99" r="86" fill="#d9902f"/><circle cx="90" cy="92" r="86" fill="url(#gold)"/>
  <circle cx="90" cy="92" r="74" fill="none" stroke="${ink.white}" stroke-width="3" opacity=".7"/>`)

/** A coupon for any product. The page writes the texts on its ticket and its button. */
export const couponPicture = scene(699, 979, () =>
  `${gradient('card', ['#4f9dff', ink.main])}${gradient('ticket', paint.warm)}
  <rect x="30" y="120" width="639" height="800" rx="48" fill="url(#card)"/>
  ${colourIcon('gift', 300, 200, 10)}
  <path d="M90 390h519v90a36 36 0 0 0 0 72v130H90V552a36 36 0 0 0 0-72z" fill="url(#ticket)"/>
  <path d="M130 516h439" stroke="#e0b06a" stroke-width="5" stroke-dasharray="14 12"/>
  ${lineIcon('discount-filled', ink.accent, 100, 300, 402)}
  <rect x="140" y="760" width="419" height="96" rx="48" fill="#ffd98a"/>`)

/** A speech bubble that points to the button above its right end. */
export const bubble = scene(671, 134, () =>
  `<path d="M560 26l22-26l22 26h31a36 36 0 0 1 36 36v36a36 36 0 0 1-36 36H36a36 36 0 0 1-36-36V62a36 36 0 0 1 36-36z" fill="${ink.main}"/>`)

/** A tall background with a large icon in its upper part. */
export const placard = (width: number, height: number, name: string, colours: Gradient = paint.blue) => scene(width, height, () =>
  `<linearGradient id="ground" x2="0" y2="1"><stop stop-color="${colours[0]}"/><stop offset="1" stop-color="${colours[1]}"/></linearGradient>
  <rect width="${width}" height="${height}" fill="url(#ground)"/>
  <circle cx="${width * 0.88}" cy="90" r="170" fill="${ink.white}" opacity=".1"/><circle cx="${width * 0.1}" cy="${height * 0.8}" r="130" fill="${ink.white}" opacity=".1"/>
  ${lineIcon(name, '#ffffff2e', 260, width - 290, Math.min(height, 420) - 280)}`)

/** The banner that opens the assistant. The page writes its text on the left side. */
export const assistant = scene(686, 200, () =>
  `${gradient('ground', ['#4c5be0', '#2f7fe0'])}<rect width="686" height="200" rx="24" fill="url(#ground)"/>
  <circle cx="549" cy="100" r="124" fill="${ink.white}" opacity=".12"/><circle cx="549" cy="100" r="80" fill="${ink.white}"/>${colourIcon('bot-sparkle', 116, 491, 42)}`)

/** The picture on the card for sharing an exam: a computer. */
export const examCard = scene(500, 400, () =>
  `${gradient('ground', paint.sky)}<rect width="500" height="400" fill="url(#ground)"/>
  <rect x="90" y="70" width="320" height="210" rx="16" fill="${ink.dark}"/><rect x="104" y="84" width="292" height="182" rx="6" fill="${ink.white}"/>
  <path d="M50 290h400l-18 30H68z" fill="#8fa3bf"/>
  ${bar(124, 106, 150, ink.main)}${[0, 1, 2].map(row =>
    `<circle cx="134" cy="${152 + row * 36}" r="10" fill="${row === 1 ? ink.right : '#e3e8ef'}"/>${bar(156, 145 + row * 36, 110 - row * 14)}`).join('')}
  ${colourIcon('clock-alarm', 120, 300, 150)}`)

interface SettingsRow {
  icon: string
  mark: 'chevron-right' | 'chevron-down' | 'copy' | 'on' | 'off'
  chosen?: boolean
}

function settingsRow({ icon, mark, chosen }: SettingsRow) {
  const end = mark !== 'on' && mark !== 'off'
    ? lineIcon(mark, ink.grey, 36, 492, 26)
    : `<rect x="452" y="24" width="76" height="40" rx="20" fill="${mark === 'on' ? ink.main : ink.pale}"/><circle cx="${mark === 'on' ? 508 : 472}" cy="44" r="16" fill="${ink.white}"/>`
  return chosen
    ? `<rect width="552" height="88" rx="16" fill="${ink.white}" stroke="${ink.accent}" stroke-width="5"/>
      ${lineIcon(icon, ink.main, 48, 24, 20)}${end}${lineIcon('hand-finger', ink.accent, 56, 392, 36)}`
    : `<rect width="552" height="88" rx="16" fill="${ink.white}"/>${lineIcon(icon, ink.grey, 48, 24, 20)}${end}`
}

/** A page of another app, for a help text, with a frame around the row to tap. `HelpPicture` adds the words. */
export const settingsPage = (head: string, rows: SettingsRow[]) => scene(600, 400, () =>
  `<rect width="600" height="400" rx="24" fill="#f5f7f8"/><path d="M0 72V24A24 24 0 0 1 24 0h552a24 24 0 0 1 24 24v48z" fill="${head}"/>
  ${lineIcon('chevron-left', ink.white, 36, 20, 18)}
  ${rows.map((row, at) => `<g transform="translate(24 ${90 + at * 100})">${settingsRow(row)}</g>`).join('')}`)

/** A page of a thesis report: the share of copied text, and below it the text with marked copies. */
export const reportPage = (page: number) => scene(600, 840, () => {
  const share = [12, 26, 8][page - 1]
  const top = page === 1 ? 330 : 90
  const head = `<circle cx="300" cy="190" r="90" fill="none" stroke="${ink.soft}" stroke-width="26"/>
    <circle cx="300" cy="190" r="90" fill="none" stroke="${ink.wrong}" stroke-width="26" stroke-dasharray="${share * 5.65} 566" transform="rotate(-90 300 190)"/>
    ${lineIcon('file-search', ink.main, 80, 260, 150)}`
  const lines = Array.from({ length: Math.floor((770 - top) / 34) }, (_, row) =>
    bar(60, top + row * 34, (row + page) % 6 === 5 ? 260 : 480, (row * 7 + page * 3) % 9 === 0 ? '#ffb499' : '#e3e8ef'))
  return `<rect width="600" height="840" fill="${ink.white}"/><rect x="2" y="2" width="596" height="836" fill="none" stroke="#e3e8ef" stroke-width="4"/>
  ${bar(60, 44, 200, ink.main, 18)}${page === 1 ? head : ''}${lines.join('')}`
})

/** Dots that move in a circle while something loads. */
export const spinner = scene(160, 160, time => Array.from({ length: 8 }, (_, dot) => {
  const age = ((dot / 8 - time) % 1 + 1) % 1
  return `<circle cx="80" cy="24" r="${7 + 7 * age}" fill="${ink.main}" opacity="${0.2 + 0.8 * age}" transform="rotate(${dot * 45} 80 80)"/>`
}).join(''), 8)

/** Moving bars beside the lesson that is playing. */
export const playing = scene(88, 88, time => [0, 1, 2].map((column) => {
  const height = 26 + 20 * (1 + Math.sin(2 * Math.PI * (time + column / 3)))
  return `<rect x="${14 + column * 24}" y="${78 - height}" width="12" height="${height}" rx="6" fill="${ink.right}"/>`
}).join(''), 10)

/** A falling arrow beside a lesson that is being downloaded. */
export const fetching = scene(88, 88, time =>
  `<path d="M16 58v10a8 8 0 0 0 8 8h40a8 8 0 0 0 8-8V58" fill="none" stroke="${ink.main}" stroke-width="7" stroke-linecap="round"/>
  <path d="M44 6v38M30 32l14 14l14-14" fill="none" stroke="${ink.main}" stroke-width="7" stroke-linecap="round" stroke-linejoin="round" transform="translate(0 ${-4 + 14 * time})" opacity="${1 - time * 0.6}"/>`, 10)

/** An animation of the floating button: it reads a question from any page and shows the answer. */
export const searchDemo = (how: 'photo' | 'text') => scene(360, 640, (time) => {
  const pressed = phase(time, 0.08, 0.14) - phase(time, 0.14, 0.2)
  const caught = phase(time, 0.22, 0.36)
  const answered = phase(time, 0.5, 0.6)

  const question = bar(50, 145, 260, '#9aa5b4') + bar(50, 179, 238, '#9aa5b4') + bar(50, 213, 158, '#9aa5b4')
  const catching = how === 'photo'
    ? `<path d="M36 170v-44h44M280 126h44v44M324 216v44h-44M80 260H36v-44" fill="none" stroke="${ink.main}" stroke-width="8" opacity="${caught}"/>`
    : `<path d="M44 138h${272 * caught}v28H44zM44 172h${250 * caught}v28H44zM44 206h${170 * caught}v28H44z" fill="#bcd7fb"/>`
  const options = [0, 1, 2, 3].map(row => `<circle cx="62" cy="${304 + row * 50}" r="12" fill="#e3e8ef"/>${bar(90, 297 + row * 50, 170 - row * 16)}`)
  const answer = `<rect x="8" y="396" width="344" height="260" rx="24" fill="${ink.soft}"/>${lineIcon('circle-check-filled', ink.right, 64, 36, 424)}
    ${bar(116, 436, 190, '#7f9cc4', 18)}${bar(40, 512, 270, '#b3c6e2')}${bar(40, 544, 230, '#b3c6e2')}${bar(40, 576, 190, '#b3c6e2')}`

  return `<clipPath id="screen"><rect x="8" y="8" width="344" height="624" rx="36"/></clipPath>
  <rect x="4" y="4" width="352" height="632" rx="40" fill="${ink.white}" stroke="#3b4658" stroke-width="8"/>${bar(130, 22, 100, '#3b4658', 12)}
  ${bar(50, 74, 130, ink.dark, 18)}${catching}${question}${options.join('')}
  <circle cx="300" cy="330" r="${38 - 8 * pressed}" fill="${ink.main}"/>${lineIcon(how === 'photo' ? 'camera' : 'search', ink.white, 40, 280, 310)}
  <g clip-path="url(#screen)"><g transform="translate(0 ${260 * (1 - answered)})">${answer}</g></g>`
}, 50)

/** Shown instead of a picture that can't be loaded. */
export const neutral = scene(240, 240, () =>
  `<rect width="240" height="240" fill="#eef1f5"/>${lineIcon('photo', ink.pale, 96, 72, 72)}`)
