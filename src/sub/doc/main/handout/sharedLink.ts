import type { Query } from '@/shell/address'

/** Reads the material's id from a link, and which user has shared it with which client. `scene` overrides the other fields. */
export function readLink({ scene, id, uid, client = '' }: Query) {
  const named = { id: Number(id) || 0, uid: Number(uid) || 0, client }
  if (!scene) return named
  if (scene.includes('id=')) return { ...named, id: parseInt(scene.split('id=')[1]) || 0 }

  const [materialId, sharer, from = ''] = scene.split('_')
  return { id: parseInt(materialId) || 0, uid: parseInt(sharer) || 0, client: from }
}
