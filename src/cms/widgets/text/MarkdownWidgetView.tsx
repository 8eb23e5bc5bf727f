/*
 * Draws CMS text as native views. Both widgets pass their Markdown through MarkdownText, which
 * parses it into blocks; RichText is the way in for blocks that were parsed elsewhere. Blocks and
 * BlockView call each other, so quotes and list items can hold further blocks to any depth, while
 * drawSpan turns the runs of text inside them into styled text or links. Links in text and on
 * images both go to followLink with the value of the PageReader context.
 */
import { useContext, useEffect, useMemo, useState, type ComponentProps } from 'react'
import { Image } from 'react-native'
import { followLink, PageReader } from '@/cms/widgets/links/followLink'
import { oneRow } from '@/cms/widgets/widgetRenderer'
import type { CmsWidgetModel } from '@/core'
import { resolveImageUrl } from '@/core/cms/imageUrl'
import { TextLink } from '@/ui/controls/TextLink'
import { Strip } from '@/ui/layout/Strip'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { readMarkdown, type Block, type Cell, type Span } from './markdown'

function MarkdownWidgetView({ widget }: { widget: CmsWidgetModel<'markdown'> }) {
  // Only the first entry of the markdown property is drawn, and markdownRows tests that same
  // entry.
  return <MarkdownText data={widget.props.markdown?.[0]} />
}

function RichTextWidgetView({ widget }: { widget: CmsWidgetModel<'richText'> }) {
  return <MarkdownText data={widget.props.richtext} />
}

/**
 * Parses instead of testing the string, so text that yields no blocks counts as empty too.
 */
const hasBlocks = (data = '') => readMarkdown(data).length

export const markdownRows = oneRow(MarkdownWidgetView, ({ widget }) => hasBlocks(widget.props.markdown?.[0]))
export const richTextRows = oneRow(RichTextWidgetView, ({ widget }) => hasBlocks(widget.props.richtext))

export function MarkdownText({ data = '' }: { data?: string | undefined }) {
  // Parsed again only when the text changes, not at each render.
  const blocks = useMemo(() => readMarkdown(data), [data])
  return <RichText blocks={blocks} />
}

export function RichText({ blocks }: { blocks: Block[] }) {
  // The outer padding is added here once. Nested blocks get the style of their quote or list item
  // instead.
  return <Blocks blocks={blocks} style={styles.text} />
}

function Blocks({ blocks, style }: { blocks: Block[]; style: ThemedStyleProp }) {
  return (
    <ThemedView style={[styles.blocks, style]}>
      {blocks.map((block, index) => (
        <BlockView key={index} block={block} />
      ))}
    </ThemedView>
  )
}

const headings = ['h1', 'h2', 'h3'] as const

function BlockView({ block }: { block: Block }) {
  switch (block.kind) {
    case 'paragraph':
      return <ThemedText style={styles.body}>{block.spans.map(drawSpan)}</ThemedText>
    case 'heading':
      // Levels 1 to 3 pick h1 to h3. A level 5 would look up index 4, find nothing and fall back
      // to h3, while aria-level still says 5.
      return (
        <ThemedText
          accessibilityRole="header"
          aria-level={block.level}
          style={[styles.heading, styles[headings[block.level - 1] ?? 'h3']]}
        >
          {block.spans.map(drawSpan)}
        </ThemedText>
      )
    case 'image':
      return <MarkdownImage {...block} />
    case 'quote':
      return <Blocks blocks={block.blocks} style={styles.quote} />
    case 'list':
      // Returns the items without a wrapper, so they become direct children of the Blocks view and
      // its gap separates them too.
      return block.items.map(({ mark, blocks }, index) => (
        <ThemedView key={index} style={styles.item}>
          <ThemedText style={[styles.body, styles.mark]}>{mark}</ThemedText>
          <Blocks blocks={blocks} style={styles.itemText} />
        </ThemedView>
      ))
    case 'table':
      return <Table {...block} />
    case 'rule':
      return <ThemedView style={styles.rule} />
  }
}

function drawSpan({ text, bold, italic, struck, href }: Span, index: number) {
  const style = [bold && styles.bold, italic && styles.italic, struck && styles.struck]
  // Compared with undefined, so a span with an empty href is still drawn as a link.
  if (href !== undefined)
    return (
      <SpanLink key={index} style={[styles.link, style]} to={href}>
        {text}
      </SpanLink>
    )
  return (
    <ThemedText key={index} style={style}>
      {text}
    </ThemedText>
  )
}

function SpanLink({ to, ...props }: ComponentProps<typeof TextLink> & { to: string }) {
  const read = useContext(PageReader)
  return <TextLink {...props} to={to} onPress={() => followLink(to, read)} />
}

/** Columns share the width; where they get too narrow, the table scrolls sideways. */
function Table({ header, rows }: { header: Cell[]; rows: Cell[][] }) {
  // Five columns need at least 5 × 90 = 450, so in a width of 360 the table scrolls; three need
  // only 270 and share the full width.
  return (
    <Strip contentContainerStyle={{ width: '100%', minWidth: header.length * minColumnWidth }}>
      <ThemedView role="table" style={styles.table}>
        {[header, ...rows].map((cells, row) => (
          <ThemedView key={row} role="row" style={[styles.row, row === 0 && styles.headerRow]}>
            {cells.map(({ spans, align }, column) => (
              <ThemedText
                key={column}
                role={row === 0 ? 'columnheader' : 'cell'}
                style={[styles.body, styles.cell, row === 0 && styles.bold, { textAlign: align }]}
              >
                {spans.map(drawSpan)}
              </ThemedText>
            ))}
          </ThemedView>
        ))}
      </ThemedView>
    </Strip>
  )
}

const minColumnWidth = 90

/** At its own size, and never wider than the text. */
function MarkdownImage({ source, description, href }: Extract<Block, { kind: 'image' }>) {
  const read = useContext(PageReader)
  const uri = resolveImageUrl(source)
  // Used until the real size is known, so the image has an aspect ratio from the first render.
  const [size, setSize] = useState({ width: 160, height: 90 })
  useEffect(() => {
    // A height of 0 would make the aspect ratio a division by zero, so such a size is ignored.
    const onSize = (width: number, height: number) => height > 0 && setSize({ width, height })
    // An image that fails shows the logo at the first size.
    Image.getSize(uri, onSize, () => {})
  }, [uri])
  // The width fills the text but stops at the image's own. A 600 by 300 image is drawn at 328 by
  // 164 in a column 328 wide, and at 600 by 300 in one of 800.
  const image = (
    <ThemedImage
      source={{ uri }}
      accessibilityLabel={description}
      resizeMode="contain"
      style={{ width: '100%', height: undefined, maxWidth: size.width, aspectRatio: size.width / size.height }}
    />
  )
  if (href === undefined) return image
  // Without a description, the link's target serves as its label.
  return (
    <ThemedButton
      accessibilityRole="link"
      accessibilityLabel={description || href}
      to={href}
      onPress={() => followLink(href, read)}
    >
      {image}
    </ThemedButton>
  )
}

const styles = createStyle({
  text: { paddingHorizontal: 16, paddingVertical: 8 },
  blocks: { gap: 8 },
  heading: { marginTop: 8, fontWeight: '700', color: '@white' },
  h1: { fontSize: 20, lineHeight: 26 },
  h2: { fontSize: 16, lineHeight: 22 },
  h3: { fontSize: 14, lineHeight: 20 },
  body: { fontSize: 14, lineHeight: 21, color: '@markdownWidgetFontColor' },
  quote: { paddingLeft: 12, borderLeftWidth: 2, borderLeftColor: '@bc1' },
  item: { flexDirection: 'row', gap: 8 },
  mark: { minWidth: 12, color: '@goldText' },
  itemText: { flex: 1 },
  rule: { height: 1, marginVertical: 8, backgroundColor: '@dark4' },
  table: { flex: 1 },
  row: { flexDirection: 'row', borderBottomWidth: 1, borderBottomColor: '@dark4' },
  headerRow: { backgroundColor: '@dark3' },
  cell: { flex: 1, padding: 8 },
  struck: { textDecorationLine: 'line-through' },
  bold: { fontWeight: '700' },
  italic: { fontStyle: 'italic' },
  link: {
    fontSize: '@markdownWidgetLinkFontSize',
    lineHeight: 24,
    textDecorationLine: '@markdownWidgetLinkTextDecorationLine',
    color: '@goldText',
  },
})
