import { PAPER_KINDS } from '@/api/paper'
import type { PracticeMode } from '@/api/practice'

interface Mode extends PracticeMode {
  /** The rights that the app requests before the user opens such a practice or its analysis. */
  rights: string[]
}

const mode = (code: string, rights: string[] = [], { free = false, limit = false } = {}): Mode => ({ code, free, limit, rights })

/**
 * The ways to practise, as the home page of a bank shows them. Those with `free`
 * need no purchase, and those with `limit` need none at present.
 */
export const practiceModes: Mode[] = [
  mode('mryl', ['dayTest', 'dayAnalysis'], { free: true }),
  mode('mzyc', ['mokaoTest', 'mokaoAnalysis'], { free: true }),
  mode('kdlx', ['loreTest', 'jingpinLoreTest']),
  ...Object.values(PAPER_KINDS).map(({ mode: code, right, analysisRight }) => mode(code, [right, analysisRight])),
  mode('rjdh'),
  mode('txzl', ['questionTypeTest']),
  mode('sxlx2', ['sequenceTest']),
  mode('znct', ['quickTest'], { limit: true }),
  mode('jplx'),
  mode('ctj', ['errorTest'], { free: true }),
  mode('scj', [], { free: true }),
  mode('csjl', [], { free: true }),
  mode('tkbj', [], { free: true }),
  mode('wdsj'),
  mode('gmtk'),
]
