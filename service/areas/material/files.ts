/** Materials as files. Their addresses work without a login, so that users can copy them, but only until the user's right expires. */
import { and, eq } from 'drizzle-orm'
import { Exam } from '@/api'
import type { Material } from '../../content/materials'
import { materialById } from '../../content/materials'
import type { Call } from '../../http/answer'
import { answer, refuse, routes } from '../../http/answer'
import { paragraphsOf, textPdf } from '../paper/textPdf'
import { count, findMaterial, noteReading, owns, readingOf, refuseUnpaid } from './readings'
import { readings } from './tables'

/** The address of a material's file, for a user who may read the material. */
export function fileAddress(material: Material, call: Call) {
  // The route finds the material by its id and never reads the title, which only gives the saved
  // file a name.
  const address = `${call.origin}/service/materials/${material.id}/${encodeURIComponent(material.title)}.pdf`
  if (!material.price) return address

  const { user, db } = call
  // The key lives in the user's reading row. A user who has none yet gets a row through an empty
  // progress, so the address can be built before anything was read.
  const { fileKey } = readingOf(material, user, db) ?? noteReading(material, {}, user, db)
  return `${address}?key=${fileKey}`
}

routes.get('/materials/:id/:name', (c) => {
  const { db } = c.var.call
  const material = materialById(c.req.param('id'))
  if (!material?.text) return c.notFound()

  // The key and the material must match the same row. A key copied into the address of another
  // material finds no holder.
  const holder = db.select().from(readings).where(and(eq(readings.fileKey, c.req.query('key') ?? ''), eq(readings.materialId, material.id))).get()
  // The row stands in for the logged-in person, since it holds the uid. The right is looked up on
  // each request, so an old address stops working when the right ends. Free materials pass without
  // a holder.
  if (!owns(material, holder, db)) return c.text('链接已失效', 403)

  const file = textPdf([material.title, '', ...paragraphsOf(material.text)])
  // `no-cache` makes the browser ask again before it shows a stored copy, so the check above is
  // repeated.
  return c.body(new Uint8Array(file), 200, { 'content-type': 'application/pdf', 'cache-control': 'private, no-cache' })
})

/**
 * The right is checked first, then the text, then the lock, which also stops free downloads. The
 * count comes last, so refused downloads are not counted.
 */
function download(materialId: number, call: Call) {
  const { user, db } = call
  const material = findMaterial(materialId)
  if (!owns(material, user, db)) refuseUnpaid()
  if (!material.text) refuse('NOT_FOUND', '该资料没有电子版')
  if (user.isLocked) refuse('lock', '账号存在安全风险，验证手机号后可继续下载')

  count('downloads', material, db)
  return fileAddress(material, call)
}

answer(Exam.DOWNLOAD_MATERIAL, ({ materialId }, call) => ({ fileName: download(materialId, call) }))

answer(Exam.DOWNLOAD_DOC, ({ materialId }, call) => download(materialId, call))
