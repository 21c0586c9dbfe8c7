type Fields = Record<string, unknown>

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null

/** Objects that are copied as a whole, not merged. */
const isValueObject = (value: unknown) =>
  value instanceof Date || value instanceof RegExp || value instanceof Map || value instanceof Set

/** `copies` has all objects that were copied so far, so that the copy keeps shared parts and circular references. */
function copyOf(value: unknown, copies: Map<object, unknown>): unknown {
  if (!isObject(value)) return value
  if (copies.has(value)) return copies.get(value)

  const keep = <Copy>(copy: Copy) => {
    copies.set(value, copy)
    return copy
  }
  if (value instanceof Date) return keep(new Date(value))
  if (value instanceof RegExp) return keep(new RegExp(value))
  if (value instanceof Map) {
    const copy = keep(new Map())
    value.forEach((member, name) => copy.set(name, copyOf(member, copies)))
    return copy
  }
  if (value instanceof Set) {
    const copy = keep(new Set())
    value.forEach(member => copy.add(copyOf(member, copies)))
    return copy
  }
  if (Array.isArray(value)) {
    const copy = keep([] as unknown[])
    for (const member of value) copy.push(copyOf(member, copies))
    return copy
  }
  if (Object.prototype.toString.call(value) !== '[object Object]') return keep({ ...value })

  const copy = keep(Object.create(Object.getPrototypeOf(value)) as Fields)
  for (const [name, member] of Object.entries(value)) copy[name] = copyOf(member, copies)
  return copy
}

function merge(target: unknown, source: unknown): unknown {
  if (!isObject(target) || !isObject(source)) return target

  const result = (Array.isArray(target) ? [...target] : { ...target }) as Fields
  for (const [name, value] of Object.entries(source)) {
    if (!isObject(value)) result[name] = value
    else if (isValueObject(value)) result[name] = deepClone(value)
    else result[name] = merge(result[name] === undefined ? {} : result[name], value)
  }
  return result
}

export const deepClone = <Value>(value: Value) => copyOf(value, new Map()) as Value

/** Returns a copy of the target, merged with the source: records by name, lists by position. */
export const deepMerge = <Target = object, Source = object>(target = {} as Target, source = {} as Source) =>
  merge(deepClone(target), source) as Target & Source
