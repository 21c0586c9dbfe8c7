/*
 * Holds course heads that several brands share; both open a catalogue with
 * `sourcePage=courseIndex`.
 */
import { PLAIN_CATALOGUE } from '../brandPages'
import type { BrandHead } from '../courseBrand'
import { Pages } from '../pages'

export const EXAM_HEAD: BrandHead = { name: 'sname', opens: `${PLAIN_CATALOGUE}?sourcePage=courseIndex`, hasRegion: true }

/**
 * Brands change single fields by spreading it, as app 166736 does with `hasRegion: false`.
 */
export const STUDY_HEAD: BrandHead = {
  name: 'sname',
  opens: `${Pages.CATALOGUE}?sourcePage=courseIndex`,
  hasRegion: true,
  hasSubjectStrip: true,
}
