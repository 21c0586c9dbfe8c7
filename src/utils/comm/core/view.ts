import { brand } from '@/config/brand'
import { previewImages } from '@/shell/files'
import { back } from '@/shell/stack'
import { rpxToPx } from '@/shell/system'
import { $cache } from '@/utils/cache/userCache'
import { color } from './color'
import { toFixed } from './numbers'
import { trim } from './texts'
import { route } from './route'
import { getEleH, getPageRemH, lengthOf } from './sizes'
import { throttle } from './throttle'
import { time } from './time'

interface PriceOptions {
  unit?: string
  isUnit?: boolean
  /** 1: the unit is in front of the price. Otherwise it is behind the price. */
  place?: number
}

type Handler<Tap extends Event, Args extends unknown[]> = (event: Tap, ...args: Args) => void

/** The paths of the app's own pictures begin with one of these folders, for example "/comm/back.png". */
const OWN_PICTURE = /^\/(comm|course|exam|home|my|souti|doc|thz|thztk|newhome|group|testOld|zhixue|level_game|avatar|audio)\//

const TAP_WINDOW = 500

const joinUnit = (price: number | string, unit: string, place: number) =>
  place === 1 ? `${unit}${price}` : `${price}${unit}`

/** The data attributes of the element that has the handler. */
const dataOf = ({ currentTarget }: Event) => ({ ...(currentTarget as HTMLElement).dataset })

/** Functions that templates use to write texts, show pictures and open pages. */
export const $view = {
  color,
  trim,
  toFixed,
  getEleH,
  getPageRemH,
  goBack: () => back(),
  date: (value: number | string | null | undefined, format = 'Y-M-D') => time.formatTime(value, format),

  /** The address of one of the app's own pictures. All other addresses stay as they are. */
  setImgSrc: (path?: string | null) => path?.replace(OWN_PICTURE, '/static/images$&') ?? '',

  previewImage: (urls: string | string[]) => previewImages([urls].flat()),

  /** The name of the brand's coins. With kind 0 it is empty outside iOS; on iOS, everything is paid with coins. */
  getIosPrice: (kind = 1) => kind === 1 || $cache.getSystemInfo().isIos ? brand.coinName : '',

  /** The rounded price with its unit, on iOS in coins. Returns an empty text if the price is 0 or missing. */
  getPriceUnit(
    price: number | string | null | undefined,
    { fixed = 2, isUnit = true, place = 1 }: Omit<PriceOptions, 'unit'> & { fixed?: number } = {},
  ) {
    if (!Number(price)) return ''

    const rounded = toFixed(Number(price), fixed)
    if (!isUnit) return rounded
    if ($cache.getSystemInfo().isIosAPP) return `${rounded}${$view.getIosPrice()}`
    return joinUnit(rounded, $view.setPriceUnit({ place }), place)
  },

  setPrice(price: number | string, options: PriceOptions = {}) {
    const { isUnit = true, place = 1 } = options
    if (Number(price) === 0) return '免费'

    return isUnit ? joinUnit(price, $view.setPriceUnit(options), place) : price
  },

  setPriceUnit: ({ unit, place = 1 }: PriceOptions = {}) => unit || (place === 1 ? '¥' : '元'),

  /** Opens the element's `data-url`, with its other data attributes as route options, then calls the handler. */
  toUrl<Tap extends Event, Args extends unknown[]>(event: Tap, handler?: Handler<Tap, Args>, ...args: Args) {
    event.stopPropagation()
    const { url, ...options } = dataOf(event)
    route.toUrl(url, options)
    handler?.(event, ...args)
  },

  /** Ignores further taps on the element for as many ms as its `data-repeat` says. */
  throttle<Tap extends Event, Args extends unknown[]>(event: Tap, handler?: Handler<Tap, Args>, ...args: Args) {
    const { repeat = TAP_WINDOW } = dataOf(event)
    throttle(() => handler?.(event, ...args), Number(repeat), event.currentTarget!)
  },

  rpx2px: <WithUnit extends boolean = true>(length: number, withUnit = true as WithUnit) =>
    lengthOf(rpxToPx(length), withUnit),

  /** Whether a state such as "isCheck" is set. The app has no such states. */
  getCache: () => false,

  /** The code of the brand's ad slot or content with this name. */
  getSiteAdCode: (name: string) => `${brand.adCode}_${name}`,
}
