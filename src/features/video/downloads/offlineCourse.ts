import type { ChapterNode, CourseDetail } from '@/api/course'
import { DAY } from '@/utils/comm/core/time'

const YEAR = 365 * DAY

/** A chapter, a section or a lesson, as it is stored with a downloaded course. */
export interface OfflineChapterNode {
  id: number
  name: string
  hasChild?: boolean
  children?: this[]
  duration?: number
  /** Only for lessons whose video is on the phone. */
  vid?: string
}

export const offlineTree = (nodes: ChapterNode[]): OfflineChapterNode[] =>
  nodes.map(({ id, name, children, duration = 0 }) => children?.length
    ? { id, name, hasChild: true, children: offlineTree(children) }
    : { id, name, hasChild: false, duration })

export function parseTree(chapterJson = ''): OfflineChapterNode[] {
  try {
    const tree: unknown = JSON.parse(chapterJson)
    return Array.isArray(tree) ? tree : []
  } catch {
    return []
  }
}

/** Keeps only the lessons with one of these videos, and their chapters. */
export const withVideos = (nodes: OfflineChapterNode[], videos: { chapterId: number, vid: string }[]): OfflineChapterNode[] =>
  nodes.flatMap((node): OfflineChapterNode[] => {
    const children = withVideos(node.children ?? [], videos)
    if (node.children?.length) return children.length ? [{ ...node, children }] : []

    const video = videos.find(({ chapterId }) => chapterId === node.id)
    return video ? [{ ...node, vid: video.vid }] : []
  })

/** When the user's purchase ends, in ms since 1970. */
export const boughtUntil = ({ isBuy, expireTime }: CourseDetail) =>
  isBuy && expireTime ? Date.parse(expireTime.replace(' ', 'T')) : undefined

/** Until when a course that is downloaded now can be watched without a request to the service, in ms since 1970. */
export const expiryOf = (detail: CourseDetail) => boughtUntil(detail) ?? Date.now() + (detail.course.feeType === 'free' ? YEAR : 0)
