import { getDocumentAsync } from 'expo-document-picker'
import { Directory, File, Paths } from 'expo-file-system'
import { shareAsync } from 'expo-sharing'
import { Platform } from 'react-native'

export interface PickedFile {
  name: string
  /** The MIME type. */
  type: string
  /** In bytes. */
  size: number
  /** Adds the file to the body of a multipart request. */
  appendTo(form: FormData, field: string): void
}

export interface FileToSave {
  name: string
  type: string
  bytes: Uint8Array<ArrayBuffer>
}

/** "shown": the system has put the file on screen, so no confirmation is needed. */
export type SaveOutcome = 'saved' | 'shown' | 'cancelled'

/** Opens the system's picker for these MIME types ("image/*"). Undefined when the customer cancels. */
export async function pickFile(types: string[]): Promise<PickedFile | undefined> {
  // iOS hands over a copy anyway, which a second one would leave behind.
  const copyToCacheDirectory = Platform.OS === 'android'
  const asset = (await getDocumentAsync({ type: types, copyToCacheDirectory })).assets?.[0]
  if (!asset) return undefined
  const copy = new File(asset.uri)
  // A passport must not stay in the app's cache.
  const bytes = await copy.bytes().finally(() => copy.delete())
  const { name, mimeType: type = 'application/octet-stream', size = bytes.length } = asset
  // Expo's fetch reads a part through `bytes`, not `uri`.
  const part = { name, type, bytes: async () => bytes }
  return { name, type, size, appendTo: (form, field) => form.append(field, part as unknown as Blob) }
}

/** Hands a file to the customer. Rejects when it could not be written. */
export function saveFile(file: FileToSave): Promise<SaveOutcome> {
  return Platform.OS === 'android' ? saveToChosenFolder(file) : saveAndShow(file)
}

/** Without a storage permission, an Android app writes only to a folder that the customer chooses. */
async function saveToChosenFolder({ name, type, bytes }: FileToSave): Promise<SaveOutcome> {
  let folder: Directory
  try {
    folder = await Directory.pickDirectoryAsync()
  } catch (error) {
    // Its code comes from the name of a native class, which a release build shortens.
    if (String(error).includes('cancelled by the user')) return 'cancelled'
    throw error
  }
  await folder.createFile(name, type).write(bytes)
  return 'saved'
}

async function saveAndShow({ name, type, bytes }: FileToSave): Promise<SaveOutcome> {
  const file = new File(Paths.document, name)
  file.create({ overwrite: true })
  await file.write(bytes)
  if (await file.canPreview()) await file.preview()
  else await shareAsync(file.uri, { mimeType: type })
  return 'shown'
}
