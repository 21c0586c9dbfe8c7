import type { PDFDocumentProxy, RenderTask } from 'pdfjs-dist'

/** The width of a canvas in pixels. Phones can't draw larger ones. */
const WIDEST = 3000

/** Adds an empty sheet for every page, and draws only the pages near the screen, so that a long document needs little memory. */
export async function layOut(pdf: PDFDocumentProxy, main: HTMLElement) {
  const { width, height } = (await pdf.getPage(1)).getViewport({ scale: 1 })
  const sheets = Array.from({ length: pdf.numPages }, (_, at) => {
    const sheet = document.createElement('section')
    sheet.ariaLabel = `第${at + 1}页`
    sheet.style.aspectRatio = `${width} / ${height}`
    return sheet
  })
  const near = new Set<HTMLElement>()
  const drawings = new Map<HTMLElement, RenderTask>()

  async function draw(sheet: HTMLElement) {
    const page = await pdf.getPage(sheets.indexOf(sheet) + 1)
    if (!near.has(sheet)) return

    const scale = Math.min(sheet.clientWidth * devicePixelRatio, WIDEST) / page.getViewport({ scale: 1 }).width
    const viewport = page.getViewport({ scale })
    const canvas = Object.assign(document.createElement('canvas'), { width: viewport.width, height: viewport.height })
    sheet.style.aspectRatio = `${viewport.width} / ${viewport.height}`
    drawings.get(sheet)?.cancel()
    drawings.set(sheet, page.render({ canvas, viewport }))
    await drawings.get(sheet)!.promise
    sheet.replaceChildren(canvas)
  }

  const show = (sheet: HTMLElement) => draw(sheet).catch((error: Error) => {
    if (error.name !== 'RenderingCancelledException') sheet.textContent = '这一页没有加载出来'
  })

  function put(sheet: HTMLElement, isNear: boolean) {
    if (isNear) return near.add(sheet) && show(sheet)

    near.delete(sheet)
    drawings.get(sheet)?.cancel()
    sheet.replaceChildren()
  }

  const observer = new IntersectionObserver(
    changes => changes.forEach(({ target, isIntersecting }) => put(target as HTMLElement, isIntersecting)),
    { root: document, rootMargin: '100% 0px' },
  )
  main.replaceChildren(...sheets)
  sheets.forEach(sheet => observer.observe(sheet))

  return {
    /** Draws the visible pages again after a change of size. */
    sharpen: () => near.forEach(show),

    /** Returns the number of the page being read: the first one at the top of the document, the last one at its end. */
    currentNumber() {
      const scrolled = scrollY / Math.max(1, document.documentElement.scrollHeight - innerHeight)
      return sheets.findIndex(sheet => sheet.getBoundingClientRect().bottom > innerHeight * scrolled) + 1 || sheets.length
    },
  }
}
