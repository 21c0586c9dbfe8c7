// Makes the photos in samples/ again: npx tsx scripts/photos/samples.ts
import { writeFileSync } from 'node:fs'
import sharp from 'sharp'
import { questions } from '../../service/content/questions'
import { isPrintable, photograph } from './photograph'

const printable = questions.filter(isPrintable)
const subject = printable.filter(({ subjectId }) => subjectId === printable[0].subjectId)

// the margins above and below make the question fit into the cropper's first frame
const question = await photograph(subject.slice(0, 1), { firstNumber: 12, width: 24, tilt: 1.5 })
const { height } = await sharp(question).metadata()
await sharp(question).extend({ top: height, bottom: height, background: '#8a7458' }).toFile('samples/question.jpg')

writeFileSync('samples/page.jpg', await photograph(subject.slice(1, 6), { title: '单元练习（一）', tilt: -1 }))
