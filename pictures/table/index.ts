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
 * Every picture of the app under the path by which pages name it. Paths lie under /static/images, one that starts
 * with /static stands as it is. A new picture is a row in the file of its folder, at its place in the alphabet.
 */
export const pictures: Pictures = { ...comm, ...course, ...doc, ...exam, ...group, ...home, ...my, ...souti }
