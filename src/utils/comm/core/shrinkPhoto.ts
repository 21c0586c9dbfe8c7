import { fromBase64 } from '@/api/cipher'
import { loadPhoto, uniCropping } from '@/shell/photo'

/** In bytes. Smaller files are sent as they are. */
const SMALL_FILE = 1_000_000
/** In pixels. If a long screenshot became narrower, its texts could not be read. */
const LEAST_WIDTH = 1000

/** A smaller copy of a large picture, for an upload. Returns the picture itself if it can't be made smaller. */
export async function shrinkPhoto(file: File): Promise<File> {
  if (file.size <= SMALL_FILE) return file

  const url = URL.createObjectURL(file)
  const photo = await loadPhoto(url)
  URL.revokeObjectURL(url)
  const small = photo && uniCropping(photo)
  if (!small || Math.min(small.width, small.height) < LEAST_WIDTH) return file

  return new File([fromBase64(small.base64)], file.name, { type: 'image/jpeg' })
}
