import { PAPER_KINDS, PaperType } from '@/api/paper'
import type { PermissionQuestion } from '@/api/practice'
import { brand } from '@/config/brand'

interface TestType {
  /** The right that a test needs, and the right for its analysis if that is a different one. */
  right?: string
  analysisRight?: string
  /** The letter by which an order shows which practice has led to it. Reciting a paper may have its own letter. */
  scene?: string
  reciteScene?: string
  /** Whether the user needs the right even if some of the questions are free for everybody. */
  ignoresFree?: true
  /** The right may be for a single item, such as a knowledge point. A paper can also be bought by itself. */
  belongsTo?: 'item' | 'paper'
}

const point: TestType = { right: 'loreTest', scene: 'E' }
const sequence: TestType = { right: 'sequenceTest', scene: 'H', ignoresFree: true }
const questionType: TestType = { right: 'questionTypeTest', scene: 'G', ignoresFree: true }

const PAPER_SCENES: Record<PaperType, Pick<TestType, 'scene' | 'reciteScene'>> = {
  [PaperType.past]: { scene: 'C', reciteScene: 'D' },
  [PaperType.mock]: { scene: 'A', reciteScene: 'B' },
  [PaperType.predicted]: { scene: 'O' },
}

const papers = Object.values(PaperType).map((type): [number, TestType] => {
  const { testType, right, analysisRight } = PAPER_KINDS[type]
  return [testType, { right, analysisRight, ...PAPER_SCENES[type], belongsTo: 'paper' }]
})

const PREMIUM_POINT_RIGHT = 'jingpinLoreTest'

/** The kinds of practice, by the numbers that the pages and the service use. The premium kinds have 100 more. */
const TEST_TYPES = new Map<number, TestType>([
  ...papers,
  [0, { right: 'mokaoTest', analysisRight: 'mokaoAnalysis', scene: 'K' }], // weekly test
  [3, { ...point, ignoresFree: true, belongsTo: 'item' }],
  [4, { right: 'quickTest', scene: 'F' }],
  [5, { right: 'dayTest', analysisRight: 'dayAnalysis', scene: 'J' }],
  [6, { right: 'errorTest', scene: 'I' }], // wrong questions
  [8, { right: 'ccTest', analysisRight: 'ccAnalysis' }], // sprint paper
  [10, sequence],
  [11, questionType],
  [12, { right: 'paperTest', scene: 'L', belongsTo: 'item' }],
  [13, { scene: 'M' }],
  [14, { scene: 'N' }],
  [15, { scene: 'P' }],
  [103, {
    ...point,
    ...brand.hasPremiumPoints && { right: PREMIUM_POINT_RIGHT },
    ignoresFree: true,
    belongsTo: 'item',
  }],
  [110, sequence],
  [111, questionType],
  [203, point], // exercise of a course lesson
])

const RECITING = 3

/** A test, or its analysis, that the user is about to open. */
export interface TestAccess {
  /** 0 means the chosen subject. */
  tclassId: number
  testType: number
  isAnalysis?: boolean
  /** Id of the paper or knowledge point, if the right may be for this item alone. */
  authId?: number
  /** If above 0, the paper can be bought by itself. */
  price?: number
  mode?: number
}

/** Returns an empty text for a practice that needs no right. */
export function toAuthType(testType: number, isAnalysis = false): string {
  const { right = '', analysisRight = right } = TEST_TYPES.get(testType) ?? {}
  return isAnalysis ? analysisRight : right
}

/** The test type is a text if it was read from an address. */
export function toSceneFrom(testType: number | string = 0, mode = 0): string {
  const { scene = '', reciteScene = scene } = TEST_TYPES.get(Number(testType)) ?? {}
  return mode === RECITING ? reciteScene : scene
}

export const isPremiumPoint = ({ testType, isAnalysis }: TestAccess) =>
  toAuthType(testType, isAnalysis) === PREMIUM_POINT_RIGHT

const isPaper = ({ testType, authId }: TestAccess) => !!authId && TEST_TYPES.get(testType)?.belongsTo === 'paper'

export const isPaperOnSale = (test: TestAccess) => isPaper(test) && (test.price ?? 0) > 0

/** The request that asks the service whether the test may open. */
export function permissionQuestion(test: TestAccess): PermissionQuestion {
  const { tclassId, testType, isAnalysis, authId, mode } = test
  const { ignoresFree, belongsTo } = TEST_TYPES.get(testType) ?? {}
  return {
    tclassId,
    authType: toAuthType(testType, isAnalysis),
    ...ignoresFree && { ignoreFree: 1 },
    ...belongsTo && authId && { authId },
    ...isPaper(test) && { mode: mode === RECITING ? 'bt2' : 'zt' },
  }
}
