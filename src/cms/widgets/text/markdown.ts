/*
 * Lexes Markdown with marked and maps the token tree to a smaller tree of blocks and styled spans.
 * Block tokens go through blocksOf, which calls itself for quotes and list items; inline tokens go
 * through spansOf, which hands the style down. Images come out of spansOf as spans and are then
 * lifted into blocks.
 */
import { decodeHTMLStrict } from 'entities/decode'
import { Lexer, type MarkedToken, type Token, type Tokens } from 'marked'
import { devWarn } from '@/platform/devWarn'

/** A run of text in one style. */
export interface Span {
  text: string
  bold?: boolean
  italic?: boolean
  struck?: boolean
  href?: string
  /** The source of an image; `text` is then its description. */
  image?: string
}

export interface Cell {
  spans: Span[]
  align: 'left' | 'center' | 'right'
}

export type Block =
  | { kind: 'paragraph'; spans: Span[] }
  | { kind: 'heading'; level: number; spans: Span[] }
  | { kind: 'image'; source: string; description: string; href: string | undefined }
  | { kind: 'quote'; blocks: Block[] }
  | { kind: 'list'; items: { mark: string; blocks: Block[] }[] }
  | { kind: 'table'; header: Cell[]; rows: Cell[][] }
  | { kind: 'rule' }

/** Parses GitHub-flavoured Markdown into blocks. HTML is never run: it stays text. */
export function readMarkdown(source: string): Block[] {
  try {
    return blocksOf(Lexer.lex(source))
  } catch (error) {
    // The lexer recurses, so thousands of nested quotes overflow the stack.
    devWarn('Markdown could not be read', error)
    return [plain(source)]
  }
}

const plain = (text: string): Block => ({ kind: 'paragraph', spans: [{ text }] })

function blocksOf(tokens: Token[]): Block[] {
  return (tokens as MarkedToken[]).flatMap((token): Block | Block[] => {
    switch (token.type) {
      case 'paragraph':
      case 'text':
        // The text of a list item can come without inline tokens; the token then serves as its own
        // single span.
        return splitAtImages(spansOf(token.tokens ?? [token]))
      case 'heading':
        return { kind: 'heading', level: token.depth, spans: spansOf(token.tokens) }
      case 'blockquote':
        return { kind: 'quote', blocks: blocksOf(token.tokens) }
      case 'list': {
        // marked gives an unordered list an empty start. An ordered list that starts at 3 gets the
        // marks "3." and "4.".
        const mark = (index: number) => (token.start === '' ? '•' : `${token.start + index}.`)
        const items = token.items.map((item, index) => ({ mark: mark(index), blocks: blocksOf(item.tokens) }))
        return { kind: 'list', items }
      }
      case 'table':
        return { kind: 'table', header: token.header.map(cellOf), rows: token.rows.map((row) => row.map(cellOf)) }
      case 'hr':
        return { kind: 'rule' }
      case 'code':
      case 'html':
        return plain(token.text.trimEnd())
      default:
        return []
    }
  })
}

const cellOf = ({ tokens, align }: Tokens.TableCell): Cell => ({ spans: spansOf(tokens), align: align ?? 'left' })

/**
 * The style is copied at each level, so bold inside italics has both flags, and siblings don't
 * affect one another.
 */
function spansOf(tokens: Token[], style: Omit<Span, 'text'> = {}): Span[] {
  return (tokens as MarkedToken[]).flatMap((token): Span | Span[] => {
    switch (token.type) {
      case 'strong':
        return spansOf(token.tokens, { ...style, bold: true })
      case 'em':
        return spansOf(token.tokens, { ...style, italic: true })
      case 'del':
        return spansOf(token.tokens, { ...style, struck: true })
      case 'link':
        return spansOf(token.tokens, { ...style, href: decodeHTMLStrict(token.href) })
      case 'image':
        return { ...style, text: decodeHTMLStrict(token.text), image: decodeHTMLStrict(token.href) }
      case 'br':
        return { ...style, text: '\n' }
      case 'text':
        // A single line break in the source is just a space. The raw text is decoded once, so
        // "&amp;lt;" becomes "&lt;" and not "<".
        return { ...style, text: decodeHTMLStrict(token.raw.replaceAll('\n', ' ')) }
      default:
        // Inline code and escaped characters land here undecoded: "&amp;" between backticks stays
        // as typed.
        return { ...style, text: 'text' in token ? token.text : token.raw }
    }
  })
}

/** An image takes a line of its own: inside a text it would need a size before it has loaded. */
function splitAtImages(spans: Span[]): Block[] {
  const blocks: Block[] = []
  for (const span of spans) {
    const last = blocks.at(-1)
    if (span.image) blocks.push({ kind: 'image', source: span.image, description: span.text, href: span.href })
    else if (last?.kind === 'paragraph') last.spans.push(span)
    else if (span.text.trim()) blocks.push({ kind: 'paragraph', spans: [span] })
  }
  return blocks
}
