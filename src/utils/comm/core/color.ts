import { siteConfig } from '@/config/siteConfig'

/** The brand's colours, for themed texts and buttons. */
export const { color } = siteConfig
