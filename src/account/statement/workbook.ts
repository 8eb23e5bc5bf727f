import { strToU8, zipSync } from 'fflate'

// The ready-made writers return a Blob made from bytes, which React Native cannot build.

export type Cell = string | number | undefined

export const workbookType = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'

const schemas = 'http://schemas.openxmlformats.org'
const spreadsheet = `${schemas}/spreadsheetml/2006/main`
const documentRelations = `${schemas}/officeDocument/2006/relationships`
const partType = 'application/vnd.openxmlformats-officedocument.spreadsheetml'

/** XML has no way to write control characters, nor the two non-characters. */
const escaped = (text: string) =>
  text.replaceAll(/[\p{Cc}\uFFFE\uFFFF]/gu, ' ').replaceAll(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** A text is stored as a literal string, so a name that begins with "=" never becomes a formula. */
function cellXml(cell: Cell, column: number, row: number): string {
  const place = `${String.fromCharCode(65 + column)}${row}`
  if (typeof cell === 'number') return `<c r="${place}"><v>${cell}</v></c>`
  return cell ? `<c r="${place}" t="inlineStr"><is><t>${escaped(String(cell))}</t></is></c>` : ''
}

const relation = (type: string, target: string) =>
  `<Relationships xmlns="${schemas}/package/2006/relationships">` +
  `<Relationship Id="rId1" Type="${documentRelations}/${type}" Target="${target}"/></Relationships>`

/** An XLSX file with one sheet of at most 26 columns. */
export function workbook(sheetName: string, rows: readonly (readonly Cell[])[]): Uint8Array<ArrayBuffer> {
  const rowsXml = rows.map(
    (cells, index) => `<row r="${index + 1}">${cells.map((cell, at) => cellXml(cell, at, index + 1)).join('')}</row>`,
  )
  const files = {
    '[Content_Types].xml':
      `<Types xmlns="${schemas}/package/2006/content-types">` +
      '<Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/>' +
      '<Default Extension="xml" ContentType="application/xml"/>' +
      `<Override PartName="/xl/workbook.xml" ContentType="${partType}.sheet.main+xml"/>` +
      `<Override PartName="/xl/worksheets/sheet1.xml" ContentType="${partType}.worksheet+xml"/></Types>`,
    '_rels/.rels': relation('officeDocument', 'xl/workbook.xml'),
    'xl/workbook.xml':
      `<workbook xmlns="${spreadsheet}" xmlns:r="${documentRelations}">` +
      `<sheets><sheet name="${escaped(sheetName)}" sheetId="1" r:id="rId1"/></sheets></workbook>`,
    'xl/_rels/workbook.xml.rels': relation('worksheet', 'worksheets/sheet1.xml'),
    'xl/worksheets/sheet1.xml':
      `<worksheet xmlns="${spreadsheet}"><cols><col min="1" max="26" width="24" customWidth="1"/></cols>` +
      `<sheetData>${rowsXml.join('')}</sheetData></worksheet>`,
  }
  const declaration = '<?xml version="1.0" encoding="UTF-8" standalone="yes"?>'
  const entries = Object.entries(files).map(([name, xml]) => [name, strToU8(declaration + xml)] as const)
  return new Uint8Array(zipSync(Object.fromEntries(entries)))
}
