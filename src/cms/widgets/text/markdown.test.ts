/*
 * Runs readMarkdown on short sources and compares the blocks in a compact text form, so that a
 * whole tree fits in one line of the table. The last two tests cover size: a paragraph with very
 * many spans, and nesting that exhausts the stack.
 */
import { readMarkdown, type Block, type Cell, type Span } from './markdown'

/**
 * Writes the style in front of the text and a bar between spans: bold "both" inside italics
 * becomes "BIboth", and a bar shows where one span ends.
 */
const line = (spans: Span[]) =>
  spans
    .map(({ text, bold, italic, href }) => `${bold ? 'B' : ''}${italic ? 'I' : ''}${href ? `<${href}>` : ''}${text}`)
    .join('|')
const row = (cells: Cell[]) => cells.map(({ spans, align }) => `${line(spans)}:${align}`).join(', ')

/**
 * Quotes and lists call this again for their inner blocks, so nesting shows as nested brackets.
 */
function outline(block: Block): string {
  switch (block.kind) {
    case 'paragraph':
      return line(block.spans)
    case 'heading':
      return `h${block.level} ${line(block.spans)}`
    case 'image':
      return `image ${block.source} "${block.description}" ${block.href ?? ''}`.trim()
    case 'quote':
      return `quote(${block.blocks.map(outline).join('; ')})`
    case 'list':
      return `list(${block.items.map(({ mark, blocks }) => `${mark} ${blocks.map(outline).join(' ')}`).join('; ')})`
    case 'table':
      return `table(${[block.header, ...block.rows].map(row).join('; ')})`
    case 'rule':
      return 'rule'
  }
}

test.each<[source: string, blocks: string[]]>([
  ['# Terms\nFirst line\nsecond line\n\nNext', ['h1 Terms', 'First line second line', 'Next']],
  ['One  \ntwo', ['One|\n|two']],
  ['- one\n  goes on\n  - two\n\n3. three\n4. four', ['list(• one goes on list(• two))', 'list(3. three; 4. four)']],
  ['> said\n> again\n\n---', ['quote(said again)', 'rule']],
  ['a **bold *both*** b', ['a |Bbold |BIboth| b']],
  [
    '[the **rules**](https://x.example/?a=1&amp;copy=2 "tip")',
    ['<https://x.example/?a=1&copy=2>the |B<https://x.example/?a=1&copy=2>rules'],
  ],
  ['[Odds](https://x.example/Odds_(betting)).', ['<https://x.example/Odds_(betting)>Odds|.']],
  ['T&amp;Cs &copy; 5 &lt; 6 &#8217; AT&T &amp;lt; `&amp;`', ['T&Cs © 5 < 6 ’ AT&T &lt; |&amp;']],
  ['snake_case_name 2 * 3 * 4 \\*', ['snake_case_name 2 * 3 * 4 |*']],
  ['| Legs | Boost |\n|---|--:|\n| 3 | **5%** |', ['table(Legs:left, Boost:right; 3:left, B5%:right)']],
  ['Get [![Bonus](a.png)](https://x.example) now', ['Get ', 'image a.png "Bonus" https://x.example', ' now']],
  ['<script>alert(1)</script>', ['<script>alert(1)</script>']],
  ['', []],
])('%j', (source, blocks) => {
  expect(readMarkdown(source).map(outline)).toEqual(blocks)
})

test('a paragraph may hold thousands of spans', () => {
  // A bold "a" is written as "Ba", so the number of matches is the number of bold spans.
  expect(readMarkdown('**a** '.repeat(8000)).map(outline)[0]?.match(/Ba/g)).toHaveLength(8000)
})

test('nesting too deep to read is shown as it is', () => {
  jest.spyOn(console, 'warn').mockImplementation()
  // The lexer throws on this many quote marks, and the fallback must return the source unchanged
  // as one paragraph.
  const source = `${'>'.repeat(20_000)} deep`
  expect(readMarkdown(source).map(outline)).toEqual([source])
})
