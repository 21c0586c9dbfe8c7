import { onePerPage } from '@/composables/onePerPage'

export interface NoteSubject {
  /** Id of the question. */
  dataId: number
  /** Subject of the question. If it is missing, the chosen subject is used. */
  tclassId?: number
  /** Id of the note that the new text replaces. */
  noteId?: number
}

/** Returns true if a note was saved. */
type WriteNote = (subject: NoteSubject) => Promise<boolean>

const editors = onePerPage<{ write: WriteNote }>()

/** `uniNote` calls this function to become the note editor of its page. */
export const hostNoteEditor = editors.host

export function useNoteEditor(): WriteNote {
  const editor = editors.find()
  return async subject => editor()?.write(subject) ?? false
}
