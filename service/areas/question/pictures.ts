import { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { routes } from '../../http/answer'
import { projectFolder } from '../../settings'

const PICTURES = join(projectFolder, 'service/content/pictures')

/** The drawings of sample questions. */
routes.get('/pictures/:name{[\\w-]+\\.svg}', (c) => {
  const file = join(PICTURES, c.req.param('name'))
  return existsSync(file) ? c.body(readFileSync(file), 200, { 'content-type': 'image/svg+xml' }) : c.notFound()
})
