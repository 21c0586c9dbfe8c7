import { ed25519 } from '@noble/curves/ed25519.js'
import { bytesToHex, hexToBytes } from '@noble/hashes/utils.js'
import { settings } from './settings'
import type { State } from './state'

/** What the service offers for download: JSON records with their version, and under the same name and ".sig" the signature. */
export function updateFile(name: string, { newApp, newPatch }: State): string | null {
  const [, version, kind, isSignature] = /^([\d.]+)\.(app|patch)(\.sig)?$/.exec(name) ?? []
  const offered = kind === 'app' ? newApp : newPatch
  if (!version || version !== offered?.version) return null

  const file = JSON.stringify({ version })
  return isSignature ? bytesToHex(ed25519.sign(new TextEncoder().encode(file), hexToBytes(settings.updateSecret))) : file
}
