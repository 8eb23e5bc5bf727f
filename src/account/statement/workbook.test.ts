/*
 * Writes cells with the app's own writer and reads them back with exceljs, an independent reader.
 */
import { Workbook } from 'exceljs'
import { workbook } from './workbook'

test('texts come back as they went in, and never as markup or formulas', async () => {
  const row = ['=HYPERLINK("x")', "O'Neil & <Söhne>", undefined, -12.5, 0]
  const read = await new Workbook().xlsx.load(workbook('Sheet 1', [[], row]).buffer)
  // Rows count from 1, and the empty one before takes the first place.
  const cells = read.getWorksheet('Sheet 1')!.getRow(2)
  expect(row.map((_, column) => cells.getCell(column + 1).value ?? undefined)).toEqual(row)
})
