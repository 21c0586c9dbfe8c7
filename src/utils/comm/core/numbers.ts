/** A sort function for records: the first two fields descending, the third ascending. Missing values count as 0. */
export function compare<Row>(first?: keyof Row, second?: keyof Row, third?: keyof Row) {
  const valueOf = (row: Row, field?: keyof Row) => field ? Number(row[field]) || 0 : 0
  return (a: Row, b: Row) =>
    valueOf(b, first) - valueOf(a, first)
    || valueOf(b, second) - valueOf(a, second)
    || valueOf(a, third) - valueOf(b, third)
}

/** Rounds to this number of decimal places, and a half upwards. With 0 places, the value stays as it is. */
export function toFixed<Value extends number | string | null | undefined>(value: Value, places: number): Value | number {
  if (!value || !(places > 0)) return value

  return Math.round(Number(value) * 10 ** places) / 10 ** places
}
