/** A file that the upload service has stored. */
export interface UploadedFile {
  /** Its public address, which requests name it by. */
  accessUrl: string
  /** Its name on the user's phone. */
  originName: string
  /** Such as "1.5MB". */
  humanSize: string
}
