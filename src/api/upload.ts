/** A file that the upload service has stored. */
export interface UploadedFile {
  /** The public address of the file. Requests use it to name the file. */
  accessUrl: string
  /** The name of the file on the user's phone. */
  originName: string
  /** Such as "1.5MB". */
  humanSize: string
}
