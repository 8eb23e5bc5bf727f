/** An inline run of text. */
export interface Span {
  text: string
  bold?: boolean
  italic?: boolean
  href?: string
}

/**
 * One block of the result. The order of the array is that of the source.
 */
export interface Block {
  kind: 'heading' | 'paragraph' | 'item' | 'quote' | 'rule'
  /** Heading level from 1 to 6, or a list item's depth from 0. */
  level: number
  /** A list item's bullet or number. */
  mark?: string
  /**
   * Empty when there is no text, as in a rule.
   */
  spans: Span[]
}

// An underscore inside a word is literal.
const inline = new RegExp(
  [
    String.raw`\\(?<escaped>[\\\x60*_{}[\]()#+\-.!>])`,
    String.raw`\x60(?<code>[^\x60]+)\x60`,
    String.raw`\[(?<link>[^\]]*)\]\((?<href>[^)\s]*)[^)]*\)`,
    String.raw`\*\*(?=\S)(?<bold>.+?)\*\*(?!\*)`,
    String.raw`(?<!\w)__(?=\S)(?<bold2>.+?)__(?!\w)`,
    String.raw`\*(?=\S)(?<italic>.+?)\*`,
    String.raw`(?<!\w)_(?=\S)(?<italic2>.+?)_(?!\w)`,
  ].join('|'),
  's',
)

/**
 * Splits the text at the leftmost match into what stands before it, the match and the rest. The
 * inside of a link, bold or italic is read again with that style added to `look`, so nested styles
 * add up: `**bold *both***` gives a bold "bold " and a bold italic "both".
 */
function spansOf(text: string, look: Omit<Span, 'text'> = {}): Span[] {
  const found = inline.exec(text)
  if (!found) return text ? [{ text, ...look }] : []
  const { escaped, code, link = '', href, bold, bold2 = bold, italic, italic2 = italic } = found.groups ?? {}
  // Escaped characters and code are not read again, so an escaped asterisk can't open italics.
  const plain = escaped ?? code
  const middle =
    plain !== undefined
      ? [{ text: plain, ...look }]
      : href !== undefined
        ? spansOf(link, { ...look, href })
        : bold2 === undefined
          ? spansOf(italic2 ?? '', { ...look, italic: true })
          : spansOf(bold2, { ...look, bold: true })
  const before = text.slice(0, found.index)
  return [
    ...(before ? [{ text: before, ...look }] : []),
    ...middle,
    ...spansOf(text.slice(found.index + found[0].length), look),
  ]
}

/**
 * The first pattern that fits wins, so the order matters: `- - -` also fits the bullet pattern and
 * would become an item if the rule didn't come first.
 */
const starts: readonly [pattern: RegExp, read: (found: RegExpExecArray) => Omit<Block, 'spans'> & { text: string }][] =
  [
    [/^ {0,3}(#{1,6})\s+(.*?)\s*#*$/, ([, marks = '', text = '']) => ({ kind: 'heading', level: marks.length, text })],
    [/^ {0,3}([-*_])(?:\s*\1){2,}\s*$/, () => ({ kind: 'rule', level: 0, text: '' })],
    [/^(\s*)[-*+]\s+(.*)$/, ([, gap = '', text = '']) => ({ kind: 'item', level: depthOf(gap), mark: '•', text })],
    [
      /^(\s*)(\d+)[.)]\s+(.*)$/,
      ([, gap = '', number = '', text = '']) => ({ kind: 'item', level: depthOf(gap), mark: `${number}.`, text }),
    ],
    [/^ {0,3}>\s?(.*)$/, ([, text = '']) => ({ kind: 'quote', level: 0, text })],
  ]

/**
 * Two spaces make a level and a tab counts as four: three spaces give 1, a tab gives 2.
 */
const depthOf = (gap: string) => Math.floor(gap.replaceAll('\t', '    ').length / 2)

/** Parses the Markdown subset that editors use. Everything else, including HTML, stays literal text. */
export function readMarkdown(source: string): Block[] {
  const blocks: (Omit<Block, 'spans'> & { text: string })[] = []
  // True while the line before was not blank, which lets the next one continue its block.
  let isOpen = false
  for (const line of source.split(/\r?\n/)) {
    if (!line.trim()) {
      isOpen = false
      continue
    }
    const last = blocks.at(-1)
    const start = starts.find(([pattern]) => pattern.test(line))
    const next = start?.[1](start[0].exec(line)!)
    // A quote line right after a quote joins it, and any other start opens a block. Plain text
    // joins the open block, but not a heading or rule, which are one line long.
    if (next && !(next.kind === 'quote' && isOpen && last?.kind === 'quote')) blocks.push(next)
    else if (isOpen && last && last.kind !== 'rule' && last.kind !== 'heading')
      // Two trailing spaces make a line break.
      last.text = last.text.trimEnd() + (/( {2,}|\\)$/.test(last.text) ? '\n' : ' ') + (next?.text ?? line.trimStart())
    else blocks.push({ kind: 'paragraph', level: 0, text: line.trimStart() })
    isOpen = true
  }
  // Inline marks are read only after the lines are joined, so bold text may run over a line end. A
  // backslash that made a break is dropped first.
  return blocks.map(({ text, ...block }) => ({ ...block, spans: spansOf(text.replaceAll('\\\n', '\n').trimEnd()) }))
}
