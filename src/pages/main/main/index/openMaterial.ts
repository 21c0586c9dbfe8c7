/*
 * Opens a study material at its own address, passing `isLogin` to the router.
 */
import type { MaterialItem } from '@/api/material'
import { materialAddress } from '@/features/material/links'
import { route } from '@/utils/comm/core/route'

export const openMaterial = (material: MaterialItem) => route.toUrl(materialAddress(material), { isLogin: 1 })
