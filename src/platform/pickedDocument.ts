export type DocumentSource = 'camera' | 'pictures' | 'files'

export type PickedDocument = {
  /** Where a preview reads it. On phones a copy in the app's cache, under a name of the picker's own. */
  uri: string
  name: string
  type: string | null
  size: number | null
  /** What is appended to a form; it carries name and type. The request must set no `Content-Type`. */
  file: Blob
}

/** Why the camera stayed shut: there is none, or the person has refused it for good, just now or some time ago. */
export type CameraObstacle = 'unavailable' | 'denied' | 'blocked'

/** What may be picked among files: pictures, Word, Excel and PDF. */
export const FILE_TYPES = [
  'image/*',
  'application/msword',
  'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  'application/vnd.ms-excel',
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  'application/pdf',
]
