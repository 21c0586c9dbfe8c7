import { PAYMENT_APPS } from '@/api/payChannels'
import { settings } from '../settings'

const policy = {
  'default-src': `'self'`,
  // only the app's own files run, no inline scripts and no eval; the phone's database needs WebAssembly
  'script-src': `'self' 'wasm-unsafe-eval'`,
  'worker-src': `'self' blob:`,
  'style-src': `'self' 'unsafe-inline'`,
  'font-src': `'self' data: blob:`,
  // pictures, videos and downloads may come from any host that the service names
  'img-src': '* data: blob:',
  'media-src': '* data: blob:',
  'connect-src': [`'self' https: data: blob:`, ...settings.appHosts].join(' '),
  // a web view shows any page, and a payment page opens the payment app
  'frame-src': ['*', 'blob:', ...PAYMENT_APPS.map(({ scheme }) => scheme)].join(' '),
  'object-src': `'none'`,
  'base-uri': `'self'`,
}

/** Limits what the browser loads and runs for the app, in case harmful HTML gets past the cleaning. */
export const CONTENT_POLICY = Object.entries(policy).map(entry => entry.join(' ')).join('; ')
