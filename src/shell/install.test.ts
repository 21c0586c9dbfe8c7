import { expect, it } from 'vitest'
import { filesOf } from './install'

it('lists the files of a folder and all files that they import, each once', () => {
  const modules = {
    'src/sub/my/about.vue': { file: 'about.js', imports: ['_frame'] },
    'src/sub/my/coupon.vue': { file: 'coupon.js', imports: ['_frame'] },
    'src/sub/my_info/login.vue': { file: 'login.js', imports: ['_frame'] },
    '_frame': { file: 'frame.js', imports: ['_dialog'] },
    '_dialog': { file: 'dialog.js', imports: ['_frame'] },
  }
  expect(filesOf(['/sub/my/'], modules)).toEqual(['about.js', 'coupon.js', 'frame.js', 'dialog.js'])
})
