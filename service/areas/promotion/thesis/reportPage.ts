/** The pages of the thesis check that open outside the app: a report, and a page that proves that a report is real. */
import { eq } from 'drizzle-orm'
import { html } from 'hono/html'
import { countCharacters, CheckStatus } from '@/api/lunwen'
import { COMPARED_WITH } from '../../../content/thesis'
import { routes } from '../../../http/answer'
import { page, textPage } from '../../../http/pages'
import { sumOf } from '../../../numbers'
import { timeText } from '../../../time'
import { fingerprint } from '../../account/logins'
import { theses } from '../tables'
import type { Passage } from './overlap'
import { lettersOf } from './overlap'
import type { PaidCheck } from './reports'
import { paidChecks } from './reports'

/**
 * Both pages include these rules. `pre-wrap` keeps the line breaks of the thesis, so the markup
 * inside `article` must not add white space of its own.
 */
const STYLE = html`
  <style>
    .rate { margin: 16px 0; padding: 20px; border-radius: 12px; background: #f2f7fe; text-align: center }
    .rate strong { display: block; color: #c43600; font-size: 40px; line-height: 1.3 }
    table { width: 100%; border-collapse: collapse; font-size: 14px }
    th, td { padding: 8px 0; border-bottom: 1px solid #ebedf0; text-align: left; vertical-align: top; overflow-wrap: anywhere }
    th { width: 6em; color: #666; font-weight: normal }
    td + td { width: 5em; text-align: right }
    article { white-space: pre-wrap; overflow-wrap: anywhere }
    mark { color: #c93400; background: #fff0ea; print-color-adjust: exact }
    sup { color: #0f5fb8; font-size: 11px }
    input { box-sizing: border-box; width: 100%; height: 44px; padding: 0 12px; border: 1px solid #ddd; border-radius: 8px; font: inherit }
  </style>`

const percent = (share: number) => `${(share * 100).toFixed(2)}%`

const factRows = (facts: Record<string, string | number>) =>
  html`<table>${Object.entries(facts).map(([name, value]) => html`<tr><th>${name}</th><td>${value}</td></tr>`)}</table>`

const rate = ({ similarity }: PaidCheck) => html`<div class="rate">重复率<strong>${percent(similarity)}</strong></div>`

/** The number of a report. People show it to others, so it contains neither the number of the order nor the key that opens the report. */
const numberOf = ({ id, reportKey }: PaidCheck) => `${id}-${fingerprint(reportKey).slice(0, 8)}`

/**
 * Both pages show these facts. Everybody with the number of a report can see them, so title and
 * author must stay out of here; `report` adds them itself.
 */
const factsOf = (check: PaidCheck) => ({
  报告编号: numberOf(check),
  查重系统: `${check.platform.name}（${check.version.name}）`,
  检测时间: timeText(check.doneTime),
})

/** Each source with its share of the text, the largest first. */
function sharesOf(passages: Passage[]) {
  // Lengths count letters and digits only, as `overlapOf` does. With passages of 30, 50 and 20
  // letters, a source of the first and the last gets 0.3 + 0.2 = 0.5. A text without letters is
  // one passage without a source, so nothing is divided by zero.
  const lengths = passages.map(({ text }) => lettersOf(text).length)
  const whole = sumOf(lengths, length => length)
  const shares = new Map<string, number>()
  for (const [at, { source }] of passages.entries()) {
    if (source) shares.set(source, (shares.get(source) ?? 0) + lengths[at] / whole)
  }
  // The sort is stable: sources with equal shares keep the order in which they first appear in the
  // text.
  return [...shares].sort(([, one], [, other]) => other - one)
}

function report(check: PaidCheck, passages: Passage[]) {
  const shares = sharesOf(passages)
  // The place in the sorted list is the number of a source, so the marks in the text and the rows
  // of the table agree. Inside `report` this hides the outer `numberOf`, which numbers reports.
  const numberOf = (source: string) => shares.findIndex(([title]) => title === source) + 1
  const sources = shares.map(([title, share]) => html`<tr><td>[${numberOf(title)}] ${title}</td><td>${percent(share)}</td></tr>`)
  // White space at the end of a passage moves behind the mark and its number. Otherwise a passage
  // that ends with a line break would have its number at the start of the next line.
  const marked = passages.map(({ text, source }) => source
    ? html`<mark>${text.trimEnd()}</mark><sup>[${numberOf(source)}]</sup>${text.slice(text.trimEnd().length)}`
    : text)

  return page('论文查重报告', html`${STYLE}
    ${rate(check)}
    ${factRows({
      论文题目: check.title,
      论文作者: check.author,
      论文字数: countCharacters(passages.map(({ text }) => text).join('')),
      ...factsOf(check),
      比对范围: COMPARED_WITH,
      标记规则: `连续${check.version.shortestMatch}字相同，不计标点和空格`,
    })}
    <h2>相似来源</h2>
    ${sources.length ? html`<table>${sources}</table>` : html`<p>没有发现相似的片段。</p>`}
    <h2>全文标注</h2>
    <article>${marked}</article>`)
}

routes.get('/site/lunwen/report/:key', (c) => {
  const { db } = c.var.call
  const isAsked = eq(theses.reportKey, c.req.param('key'))
  const [check] = paidChecks(isAsked, db)
  c.header('cache-control', 'no-store')
  // `timeLeft` is 0 while a check waits or runs, and again once the report has expired, so both
  // cases end here like an unknown key.
  if (!check?.timeLeft) return c.html(textPage('下载地址已失效', '报告不存在，或已超过7天的有效期。'), 404)

  // `paidChecks` leaves out the texts, so the passages are read separately, and only when the
  // report can be shown.
  return c.html(report(check, db.select().from(theses).where(isAsked).get()!.passages))
})

/** Proves that a report is real. Everybody with its number sees the result, but not the thesis or its author. */
routes.get('/site/lunwen/verify', (c) => {
  const number = c.req.query('number')?.trim() ?? ''
  // The id stands before the hyphen, where `parseInt` stops: "12-ab34" gives 12. Input that does
  // not start with a number gives 0.
  const [check] = paidChecks(eq(theses.id, Number.parseInt(number) || 0), c.var.call.db)
  // The id alone is not enough, since the part from the fingerprint has to match too. A check that
  // still waits or runs counts as not found.
  const verdict = check?.checkStatus === CheckStatus.complete && numberOf(check) === number
    ? html`<h2>这份报告由本平台出具</h2>${rate(check)}${factRows(factsOf(check))}`
    : html`<h2>没有找到这份报告</h2><p>请核对报告编号后重试。</p>`

  // Without a number the empty string takes the place of the verdict, so the first visit shows
  // just the form.
  return c.html(page('报告真伪查询', html`${STYLE}
    <form>
      <input name="number" value="${number}" placeholder="请输入报告编号" aria-label="报告编号" required>
      <button>查询</button>
    </form>
    ${number && verdict}`))
})

/** Computers use the same page as phones. */
routes.get('/site/lunwen/chachong', c => c.redirect('/#/sub/main/main/thesisCheck/thesisCheck'))
