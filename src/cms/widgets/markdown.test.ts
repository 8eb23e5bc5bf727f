/*
 * Checks the Markdown reader by flattening its blocks into short strings, so that each table case
 * compares a whole result at once. Line breaks have a test of their own, which looks at the raw
 * spans.
 */
import { readMarkdown } from './markdown'

const drawn = (source: string) =>
  readMarkdown(source).map(({ kind, level, mark = '', spans }) => {
    const text = spans.map(
      ({ text, bold, italic, href }) => `${bold ? 'B' : ''}${italic ? 'I' : ''}${href ? `(${href})` : ''}${text}`,
    )
    return `${kind}${level}${mark} ${text.join('|')}`
  })

test.each<[source: string, blocks: string[]]>([
  [
    '# Terms\nFirst line\nsecond line\n\nNext',
    ['heading1 Terms', 'paragraph0 First line second line', 'paragraph0 Next'],
  ],
  ['- one\n  - two\n1. three\n2) four', ['item0• one', 'item1• two', 'item01. three', 'item02. four']],
  ['- one\n  goes on', ['item0• one goes on']],
  ['> said\n> again\n\n---', ['quote0 said again', 'rule0 ']],
  ['a **bold *both*** b', ['paragraph0 a |Bbold |BIboth| b']],
  [
    'See [the **rules**](https://x.example/a?b=1 "tip").',
    ['paragraph0 See |(https://x.example/a?b=1)the |B(https://x.example/a?b=1)rules|.'],
  ],
  ['snake_case_name 2 * 3 * 4 \\*', ['paragraph0 snake_case_name 2 * 3 * 4 |*']],
  ['<script>alert(1)</script>', ['paragraph0 <script>alert(1)</script>']],
  ['', []],
])('%j', (source, blocks) => {
  expect(drawn(source)).toEqual(blocks)
})

test('two trailing spaces make a line break', () => {
  expect(readMarkdown('One  \ntwo')[0]?.spans).toEqual([{ text: 'One\ntwo' }])
})
