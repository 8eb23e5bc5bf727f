/*
 * Checks that readHtml decodes entities, collapses whitespace, carries bold into a nested link and
 * drops scripts and images.
 */
import { readHtml } from './html'

test.each([
  ['<p>One &amp; two</p>\n<p> a < b</p>', [[{ text: 'One & two' }], [{ text: 'a ' }, { text: '<' }, { text: ' b' }]]],
  [
    '<b>Read <a href="https://x.test/?a=1&amp;b=2">this</a></b>',
    [
      [
        { text: 'Read ', bold: true },
        { text: 'this', bold: true, href: 'https://x.test/?a=1&b=2' },
      ],
    ],
  ],
  ['<script>alert("<p>")</script><img src=x onerror=alert(1)>Text', [[{ text: 'Text' }]]],
])('%s', (html, paragraphs) => {
  // The table lists only spans, so the paragraph wrapper is added here.
  expect(readHtml(html)).toEqual(paragraphs.map((spans) => ({ kind: 'paragraph', spans })))
})
