import { onePerPage } from '@/composables/onePerPage'

export interface NoteSubject {
  /** The question. */
  dataId: number
  /** Its subject; the chosen one where there is none. */
  tclassId?: number
  /** The note that the new text replaces. */
  noteId?: number
}

/** True when a note was saved. */
type WriteNote = (subject: NoteSubject) => Promise<boolean>

const editors = onePerPage<{ write: WriteNote }>()

/** `uniNote` stands once on a page, above whatever moves there. */
export const hostNoteEditor = editors.host

export function useNoteEditor(): WriteNote {
  const editor = editors.find()
  return async subject => editor()?.write(subject) ?? false
}
