import { type CameraObstacle, type DocumentSource, FILE_TYPES, type PickedDocument } from './pickedDocument'

/** Opens the file chooser, and gives nothing when the person leaves it. A phone's browser opens its camera itself. */
export function pickDocuments(source: DocumentSource): Promise<PickedDocument[] | CameraObstacle> {
  const input = document.createElement('input')
  input.type = 'file'
  input.hidden = true
  input.accept = source === 'files' ? FILE_TYPES.join() : 'image/*'
  if (source === 'camera') input.setAttribute('capture', 'environment')
  else input.multiple = true
  // Safari tells nothing to a field outside the page
  document.body.append(input)
  return new Promise(resolve => {
    const finish = () => {
      resolve(Array.from(input.files ?? [], toDocument))
      input.remove()
    }
    input.addEventListener('change', finish)
    input.addEventListener('cancel', finish)
    input.click()
  })
}

/** Browsers tell only when the file is read. */
export const isStillThere = (_: PickedDocument): boolean => true

const toDocument = (file: File): PickedDocument => ({
  uri: URL.createObjectURL(file),
  name: file.name,
  type: file.type || null,
  size: file.size,
  file,
})
