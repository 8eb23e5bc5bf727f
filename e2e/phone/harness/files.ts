// Doubles of the document picker, the file system and the share sheet.
import { Platform } from 'react-native'
import { node } from './node'

interface FileContent {
  name: string
  type: string
  bytes: Uint8Array
}

export const files = {
  /** What the customer chooses in the next picker. Without one they cancel. */
  nextPick: undefined as FileContent | undefined,
  /** The customer cancels Android's choice of a folder. */
  cancelsSaving: false,
  /** By file name: what the app has written. */
  saved: new Map<string, Uint8Array>(),
  /** By URI: the copies that picking has left on the device. */
  picked: new Map<string, Uint8Array>(),
}

const { picked } = files

export const documentPicker = {
  async getDocumentAsync({ copyToCacheDirectory }: { copyToCacheDirectory: boolean }) {
    const file = files.nextPick
    files.nextPick = undefined
    if (!file) return { canceled: true, assets: null }
    // iOS always gives the app a copy, to which the package can add another.
    const folders = [...(Platform.OS === 'ios' ? ['tmp'] : []), ...(copyToCacheDirectory ? ['cache'] : [])]
    const uris = folders.map((folder) => `file:///${folder}/1`)
    for (const uri of uris) picked.set(uri, file.bytes)
    return {
      canceled: false,
      assets: [{ uri: uris.at(-1), name: file.name, mimeType: file.type, size: file.bytes.length }],
    }
  },
}

class File {
  readonly uri: string

  constructor(...path: string[]) {
    this.uri = path.join('/')
  }

  create(): void {}
  delete = () => void picked.delete(this.uri)
  bytes = async () => picked.get(this.uri)
  write = async (bytes: Uint8Array) => void files.saved.set(this.uri.split('/').at(-1)!, bytes)
  canPreview = async () => true
  preview = async () => {}
}

export const fileSystem = {
  File,
  Paths: { document: 'file:///documents' },
  Directory: {
    async pickDirectoryAsync() {
      // The code is that of a release build.
      if (files.cancelsSaving)
        throw Object.assign(new Error('→ Caused by: The file picker was cancelled by the user'), { code: 'ERR_A' })
      return { createFile: (name: string) => new File('content://chosen', name) }
    },
  },
}

export const sharing = { shareAsync: async () => {} }

type Part = string | { name: string; type: string; bytes(): Promise<Uint8Array<ArrayBuffer>> }

/** Like a phone's, it keeps a file part as it is given. Node's own would turn it into a text. */
export class PhoneFormData {
  private parts: [string, Part][] = []

  append(field: string, part: Part): void {
    this.parts.push([field, part])
  }

  /** Reads the file parts as Expo's `fetch` does. */
  async toNode(): Promise<FormData> {
    const form = new node.FormData()
    for (const [field, part] of this.parts)
      if (typeof part === 'object')
        form.append(field, new node.Blob([await part.bytes()], { type: part.type }), part.name)
      else form.append(field, part)
    return form
  }
}
