/** A line of what a buyer pays for, in fen. A saving stands below 0. */
export interface BillLine {
  name: string
  price: number
}

const sum = (lines: BillLine[]) => lines.reduce((total, { price }) => total + price, 0)

/** What all lines cost, what the buyer saves, and what is left to pay. */
export function addUp(bill: BillLine[]) {
  const total = sum(bill.filter(({ price }) => price > 0))
  const toPay = Math.max(0, sum(bill))
  return { total, saving: total - toPay, toPay }
}
