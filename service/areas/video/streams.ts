/** The simulated video cloud and second vendor. They do not know the users, and send a file to everybody with a ticket for it. */
import { statSync } from 'node:fs'
import { join } from 'node:path'
import type { Context } from 'hono'
import { decryptText, signBody } from '@/api/cipher'
import type { CloudVideo } from '@/api/video'
import type { Film } from '../../content/films'
import { films, HEIGHTS } from '../../content/films'
import { routes } from '../../http/answer'
import { sendFile } from '../../http/sendFile'
import { projectFolder, settings } from '../../settings'
import { accountOf, fileAddress, handoutOf, VENDOR_SITE } from './play'
import { opens } from './tickets'

const FOLDER = join(projectFolder, 'service/content/films/files')

const accountKeys = settings.videoAccountKeys.map(key => decryptText(key, settings.encryptKey))

const filmOf = (vid: string) => films.find(({ name }) => vid.startsWith(`${name}-`))
const pathOf = ({ name }: Film, height: number) => join(FOLDER, `${name}-${height}.mp4`)

const forbidden = (c: Context) => c.text('This address has expired, or is not for this video.', 403)

routes.get('/video/vendor/:site/:vid', (c) => {
  const { site, vid } = c.req.param()
  const film = filmOf(vid)
  if (!film || site !== VENDOR_SITE || !opens(vid, { ts: c.req.query('sid'), sign: c.req.query('code') })) return forbidden(c)

  return sendFile(c, pathOf(film, HEIGHTS.at(-1)!))
})

routes.get('/video/:vid', (c) => {
  const vid = c.req.param('vid')
  const film = filmOf(vid)
  const { ts, sign, proof } = c.req.query()
  if (!film || !opens(vid, { ts, sign })) return forbidden(c)
  if (proof !== signBody(vid, accountKeys[accountOf(vid)])) return c.text('This is not the key of its account.', 401)

  const levels = HEIGHTS.map((height, at) => ({
    url: fileAddress(vid, `${at + 1}.mp4`, { ts, sign }, c.var.call),
    fileSize: statSync(pathOf(film, height)).size,
  }))
  return c.json({ title: film.title, duration: film.seconds, levels } satisfies CloudVideo)
})

routes.get('/video/:vid/handout.pdf', (c) => {
  const vid = c.req.param('vid')
  const film = filmOf(vid)
  return film && opens(handoutOf(vid), c.req.query()) ? sendFile(c, join(FOLDER, `${film.name}.pdf`)) : forbidden(c)
})

routes.get('/video/:vid/:file', (c) => {
  const { vid, file } = c.req.param()
  const film = filmOf(vid)
  if (!film || !opens(vid, c.req.query())) return forbidden(c)

  const height = HEIGHTS.find((_, at) => file === `${at + 1}.mp4`)
  return height ? sendFile(c, pathOf(film, height)) : c.notFound()
})
