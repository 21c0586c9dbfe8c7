/*
 * Joins four chapters into the outline of subject 1011; their order sets their ids, so 质量成本与安全 is
 * 10112.
 */
import type { Outline } from '../../types'
import { organisationAndSchedule } from './organisationAndSchedule'
import { qualityCostAndSafety } from './qualityCostAndSafety'
import { siteAndRecords } from './siteAndRecords'
import { tenderingAndContracts } from './tenderingAndContracts'

export const constructionManagement: Outline = {
  施工组织与进度: organisationAndSchedule,
  质量成本与安全: qualityCostAndSafety,
  招标与合同管理: tenderingAndContracts,
  绿色施工与信息管理: siteAndRecords,
}
