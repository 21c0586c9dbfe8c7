import type { SubjectCounts } from '@/api/bank'
import type { PaperMode } from '@/api/paper'
import type { PracticeMode } from '@/api/practice'
import type { MenuEntry } from '@/utils/comm/core/globalData'
import { compare } from '@/utils/comm/core/numbers'

/** A tile on the home page of a bank, for one way to practise. */
export type Tile = MenuEntry & Partial<Pick<PracticeMode, 'free' | 'limit'>>

/** The tiles for all modes that have a menu entry: first the free modes, then the modes that are free for a limited time. */
export const tilesOf = (modes: PracticeMode[], menu: MenuEntry[]): Tile[] => modes
  .flatMap(({ code, free, limit }) => {
    const entry = menu.find(({ icon }) => icon === code)
    return entry ? { ...entry, free, limit } : []
  })
  .sort(compare<Tile>('free', 'limit'))

type Figure = Exclude<keyof SubjectCounts, 'className'>

/** The user's figure, the bank's figure, and their unit. A tile with both figures shows no unit. */
interface Figures {
  done?: Figure
  total?: Figure
  unit?: string
}

/** The figures of each tile, by its icon. */
const FIGURES: Record<string, Figures | undefined> & Record<PaperMode, Figures> = {
  ctj: { done: 'errorCounts', unit: '题' },
  scj: { done: 'collectCounts', unit: '题' },
  csjl: { done: 'testCounts', unit: '套' },
  tkbj: { done: 'bjcounts', unit: '个' },
  lnzt: { total: 'zcounts', unit: '套' },
  mnsj: { total: 'mcounts', unit: '套' },
  ytsj: {},
  znct: { done: 'aiCount', total: 'xcounts' },
  kdlx: { done: 'loreCount', total: 'lcounts' },
  sxlx: { done: 'sequenceCount', total: 'xcounts' },
  sxlx2: { done: 'sequenceCount', total: 'xcounts' },
  txzl: { done: 'typeCount', total: 'xcounts' },
}

/** The line below the name of a tile: a highlighted figure, if there is one, and the text after it. */
export function subLine({ icon = '', desc = '' }: Tile, counts?: Partial<SubjectCounts>): { figure?: number, rest: string } {
  const { done, total, unit = '' } = FIGURES[icon] ?? {}
  const own = (done && counts?.[done]) ?? 0
  const all = total && counts?.[total]
  if (all) return done ? { figure: Math.min(own, all), rest: `/${all}` } : { figure: all, rest: unit }
  return counts && done && !total ? { figure: own, rest: unit } : { rest: desc }
}
