// Doubles of the document picker, the file system and the share sheet.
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
  /** By URI: the picker's copies in the app's cache. */
  picked: new Map<string, Uint8Array>(),
}

const { picked } = files

export const documentPicker = {
  async getDocumentAsync() {
    const file = files.nextPick
    files.nextPick = undefined
    if (!file) return { canceled: true, assets: null }
    const uri = `file:///cache/${picked.size}`
    picked.set(uri, file.bytes)
    return { canceled: false, assets: [{ uri, name: file.name, mimeType: file.type, size: file.bytes.length }] }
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
      if (files.cancelsSaving) throw Object.assign(new Error('Cancelled'), { code: 'ERR_PICKER_CANCELLED' })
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
