/** A card to learn by heart. Only the pharmacists' brand has pages for such cards; in this app, users can only collect them. */
export interface StudyCard {
  id: number
  subjectId: number
  name: string
}

const cardsOf = (subjectId: number, names: string[]) => names.map((name, at): StudyCard => ({ id: subjectId * 100 + at + 1, subjectId, name }))

export const medicineCards = [
  ...cardsOf(3052, ['阿司匹林', '对乙酰氨基酚', '硝苯地平', '卡托普利', '二甲双胍', '奥美拉唑']),
  ...cardsOf(3053, ['华法林', '地高辛']),
]

export const memoryCards = cardsOf(3054, ['假药与劣药的界定', '处方的有效期与限量', '麻醉药品的“五专”管理', '药品召回的分级'])
