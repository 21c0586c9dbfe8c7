import { siteConfig } from '@/config/siteConfig'
import { httpDownload } from '@/shell/http'

/** "forged": the signature does not fit, so the file is incomplete or not from the makers of the app. */
export type SignedDownload =
  | { kind: 'signed', file: Blob }
  | { kind: 'failed' }
  | { kind: 'forged' }

async function isSigned(file: Blob, signature: string): Promise<boolean> {
  try {
    const [{ ed25519 }, { hexToBytes }] = await Promise.all([
      import('@noble/curves/ed25519.js'),
      import('@noble/curves/utils.js'),
    ])
    const bytes = new Uint8Array(await file.arrayBuffer())
    return ed25519.verify(hexToBytes(signature.trim()), bytes, hexToBytes(siteConfig.updateKey))
  } catch {
    return false
  }
}

/** Downloads a file to be installed, and its signature, which has the same address with ".sig" at the end. */
export async function downloadSigned(url: string, events?: Parameters<typeof httpDownload>[1]): Promise<SignedDownload> {
  const { statusCode, file } = await httpDownload(url, events)
  if (statusCode !== 200 || !file) return { kind: 'failed' }

  const signature = await httpDownload(`${url}.sig`)
  if (signature.statusCode === 0) return { kind: 'failed' } // the connection was lost, so the file may still be genuine

  const text = await signature.file!.text()
  return await isSigned(file, text) ? { kind: 'signed', file } : { kind: 'forged' }
}
