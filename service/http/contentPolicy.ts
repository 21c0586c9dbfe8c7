import { PAYMENT_APPS } from '@/api/payChannels'
import { settings } from '../settings'

const policy = {
  'default-src': `'self'`,
  // only the app's own files run: no inline script, no text made into code; the phone's database is WebAssembly
  'script-src': `'self' 'wasm-unsafe-eval'`,
  'worker-src': `'self' blob:`,
  'style-src': `'self' 'unsafe-inline'`,
  'font-src': `'self' data: blob:`,
  // questions, lessons and downloads lie wherever the service says
  'img-src': '* data: blob:',
  'media-src': '* data: blob:',
  'connect-src': [`'self' https: data: blob:`, ...settings.appHosts].join(' '),
  // a web view shows any page, and a payment page goes on to its app
  'frame-src': ['*', 'blob:', ...PAYMENT_APPS.map(({ scheme }) => scheme)].join(' '),
  'object-src': `'none'`,
  'base-uri': `'self'`,
}

/** What the browser lets the app load and run, should a piece of outside HTML ever get past the cleaning. */
export const CONTENT_POLICY = Object.entries(policy).map(entry => entry.join(' ')).join('; ')
