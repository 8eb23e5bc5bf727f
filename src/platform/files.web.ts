import type { FileToSave, PickedFile, SaveOutcome } from './files'

/** Call it straight from a press: browsers open no picker otherwise. */
export function pickFile(types: string[]): Promise<PickedFile | undefined> {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept: types.join(','), hidden: true })
  // Safari forgets an input that is not in the document.
  document.body.append(input)
  return new Promise((resolve) => {
    input.onchange = input.oncancel = () => {
      const file = input.files?.[0]
      input.remove()
      if (!file) return resolve(undefined)
      const { name, size, type } = file
      resolve({
        name,
        size,
        type: type || 'application/octet-stream',
        appendTo: (form, field) => form.append(field, file),
      })
    }
    input.click()
  })
}

export async function saveFile({ name, type, bytes }: FileToSave): Promise<SaveOutcome> {
  const href = URL.createObjectURL(new Blob([bytes], { type }))
  Object.assign(document.createElement('a'), { href, download: name }).click()
  // The download reads the URL after this call has returned.
  setTimeout(() => URL.revokeObjectURL(href), 60_000)
  return 'shown'
}
