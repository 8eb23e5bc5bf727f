/*
 * Turns HTML into paragraph blocks in one pass over its tokens: text joins the last paragraph in
 * the current style, block tags start a new paragraph, and inline tags change the style for what
 * follows.
 */
import { decodeHTML } from 'entities/decode'
import type { Block, Span } from './markdown'

const token = /<(script|style)\b[^]*?<\/\1\s*>|<!--[^]*?-->|<(\/?)([a-z][a-z\d]*)([^<>]*)>|([^<]+|<)/gi
const blockTag = /^(p|div|li|ul|ol|tr|h[1-6])$/

/** Reads simple HTML: paragraphs, line breaks, bold, italic and links. Other tags are dropped and nothing is run. */
export function readHtml(html: string): Block[] {
  const paragraphs: Span[][] = [[]]
  let style: Omit<Span, 'text'> = {}
  for (const [, , closing, name = '', attributes = '', text] of html.matchAll(token)) {
    const spans = paragraphs.at(-1)!
    const tag = name.toLowerCase()
    if (text) {
      const words = text.replace(/\s+/g, ' ')
      // Leading space is cut before decoding, so a space written as an entity survives.
      spans.push({ ...style, text: decodeHTML(spans.length ? words : words.trimStart()) })
    } else if (tag === 'br') spans.push({ text: '\n' })
    else if (blockTag.test(tag)) paragraphs.push([])
    else if (tag === 'i' || tag === 'em') style = { ...style, italic: !closing }
    else if (tag === 'a') {
      const href = /\bhref\s*=\s*(["'])(.*?)\1/i.exec(attributes)?.[2]
      style = { ...style, href: href && decodeHTML(href) }
    }
    // This stands outside the chain above because a heading tag both starts a paragraph and
    // switches bold.
    if (/^(b|strong|h[1-6])$/.test(tag)) style = { ...style, bold: !closing }
  }
  return paragraphs
    .filter((spans) => spans.some(({ text }) => text.trim()))
    .map((spans) => ({ kind: 'paragraph', spans }))
}
