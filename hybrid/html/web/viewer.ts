/** Shows the PDF document at the address in the query parameter `file`. */
import { getDocument, GlobalWorkerOptions } from 'pdfjs-dist/legacy/build/pdf.mjs'
import workerSrc from 'pdfjs-dist/legacy/build/pdf.worker.min.mjs?worker&url' // `worker` makes the bundler translate it for old browsers
import { layOut } from './pages'

const ZOOMS = [1, 1.5, 2, 3]

/** Messages by the name of the error. All other errors are failures of the network. */
const FAILURES: Record<string, string> = {
  InvalidPDFException: '文件已损坏，或不是 PDF 文档',
  PasswordException: '文档已加密，无法预览',
  ResponseException: '文档不存在或地址已过期，请返回后重新打开',
}

const find = <Found extends HTMLElement>(selector: string) => document.querySelector<Found>(selector)!
const [smaller, larger] = [find<HTMLButtonElement>('#smaller'), find<HTMLButtonElement>('#larger')]

function fail(text: string, mayPass: boolean) {
  find('#notice p').textContent = text
  find('#retry').hidden = !mayPass
}

async function open(url: string) {
  const pdf = await getDocument({
    url,
    isEvalSupported: false,
    cMapUrl: '/pdf/cmaps/',
    standardFontDataUrl: '/pdf/standard_fonts/',
    wasmUrl: '/pdf/wasm/',
  }).promise
  const pages = await layOut(pdf, find('main'))
  let step = 0

  const tellPage = () => find('output').textContent = `${pages.currentNumber()} / ${pdf.numPages}`

  /** Changes the size of the pages. The point at the middle of the screen's upper edge stays in its place. */
  function zoomTo(next: number) {
    const growth = ZOOMS[next] / ZOOMS[step]
    const place = { left: (scrollX + innerWidth / 2) * growth - innerWidth / 2, top: scrollY * growth }
    step = next
    find('main').style.setProperty('--zoom', String(ZOOMS[step]))
    smaller.disabled = step === 0
    larger.disabled = step === ZOOMS.length - 1
    scrollTo(place)
    pages.sharpen()
    tellPage()
  }

  smaller.addEventListener('click', () => zoomTo(step - 1))
  larger.addEventListener('click', () => zoomTo(step + 1))
  addEventListener('scroll', tellPage, { passive: true })
  addEventListener('resize', pages.sharpen)
  zoomTo(0)
  find('#notice').hidden = true
  find('nav').hidden = false
}

GlobalWorkerOptions.workerSrc = workerSrc
find('#retry').addEventListener('click', () => location.reload())

const file = new URLSearchParams(location.search).get('file') ?? ''
if (/^https?:\/\//i.test(file)) {
  open(file).catch(({ name }: Error) => fail(FAILURES[name] ?? '文档加载失败，请检查网络后重试', !(name in FAILURES)))
} else {
  fail('这个地址无法打开', false)
}
