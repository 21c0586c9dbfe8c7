import type { Pictures } from '../shapes.ts'
import { comm } from './comm.ts'
import { course } from './course.ts'
import { doc } from './doc.ts'
import { exam } from './exam.ts'
import { group } from './group.ts'
import { home } from './home.ts'
import { my } from './my.ts'
import { souti } from './souti.ts'

/**
 * All pictures of the app by path. Paths are relative to /static/images, unless they begin with /static.
 * To add a picture, add a row to the file of its folder, in alphabetical order.
 */
export const pictures: Pictures = { ...comm, ...course, ...doc, ...exam, ...group, ...home, ...my, ...souti }
