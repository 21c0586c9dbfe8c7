/** How papers are sold: some of them alone, and predicted papers in a package. */
import type { Paper } from '../../content/papers'
import { paperById, papersOf, PaperType, PriceType } from '../../content/papers'
import { packWith } from '../bank/packages'
import { notForSale, sell } from '../purchase/products'
import type { OrderLine } from '../purchase/tables'

/** The number of days for which a paper can be used that was bought alone. */
const PAPER_DAYS = 365

const lineOf = ({ id, name, price }: Paper): OrderLine => ({ kind: 'paper', productId: id, name, price, days: PAPER_DAYS })

function paperLine(paperId: number) {
  const paper = paperById(paperId)
  return paper?.priceType === PriceType.priced ? lineOf(paper) : notForSale()
}

sell('paper', { ordered: { orderType: 2, goodsOf: ids => ({ lines: ids.map(paperLine) }) } })

packWith('paper', subjectId => papersOf(subjectId, { type: PaperType.predicted }).map(lineOf))
