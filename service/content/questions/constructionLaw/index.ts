/*
 * Joins four chapters into the outline of subject 1012; their order sets their ids, 10121 to
 * 10124.
 */
import type { Outline } from '../../types'
import { buildingRules } from './buildingRules'
import { civilLawAndContracts } from './civilLawAndContracts'
import { disputes } from './disputes'
import { labourAndEnvironment } from './labourAndEnvironment'

export const constructionLaw: Outline = {
  民事与合同: civilLawAndContracts,
  工程建设制度: buildingRules,
  劳动与环境保护: labourAndEnvironment,
  争议解决与法律责任: disputes,
}
