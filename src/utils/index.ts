import { color } from './comm/core/color'
import { layer } from './comm/core/layer'
import { pub } from './comm/core/pub'
import { route } from './comm/core/route'
import { test } from './comm/core/test'
import { throttle } from './comm/core/throttle'
import { time } from './comm/core/time'
import { virtualPayment } from './comm/core/virtualPayment'

/** The helpers that every page may need, in one place. */
export const $u = { layer, pub, route, test, throttle, time, color, virtualPayment }
