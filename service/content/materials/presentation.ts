/** The description on the page of a material, as HTML. */
import type { MaterialKind } from '@/api/material'
import { pointTree } from '../pool'
import type { Material } from '.'
import { heading, list, p } from './studyNotes'

const USES: Record<MaterialKind, string> = {
  tree: '在应用内按章节阅读，可以加书签、写笔记，下次从读到的地方继续。',
  txt: '在应用内阅读，字号、行距和背景都可以调整。',
  file: '点“打开预览”在手机上查看，或点“复制链接”到电脑上下载打印。',
  paper: '下单时填写收货地址，发货后可在“我的订单”中查看物流。',
}

/** The headings of the material's text or, if a material about the whole subject is for sale, the names of the chapters. */
function contentsOf({ text, pointId, subjectId, price }: Material) {
  if (price && !pointId) return pointTree(subjectId).map(({ name }) => name)
  return [...text.matchAll(/<h3>(.*?)<\/h3>/g)].map(([, title]) => title)
}

export const presentationOf = (material: Material) =>
  p(material.description) + heading('主要内容') + list(...contentsOf(material)) + heading('使用方法') + p(USES[material.kind])
