/** A line of the bill, in fen. The price of a saving is negative. */
export interface BillLine {
  name: string
  price: number
}

const sum = (lines: BillLine[]) => lines.reduce((total, { price }) => total + price, 0)

/** The price of all products, the amount that the user saves, and the amount to pay. */
export function addUp(bill: BillLine[]) {
  const total = sum(bill.filter(({ price }) => price > 0))
  const toPay = Math.max(0, sum(bill))
  return { total, saving: total - toPay, toPay }
}
