/*
 * Two CMS widgets that differ only in where their source text sits share one renderer here. The
 * text is parsed into blocks, each block picks its layout by kind, and its spans become nested
 * texts or links. Pressing a link hands its address to followLink, which decides between the app
 * and the outside.
 */
import { useMemo } from 'react'
import type { CmsWidgetModel } from '@/core'
import { TextLink } from '@/ui/controls/TextLink'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { followLink } from './followLink'
import { readMarkdown, type Block, type Span } from './markdown'

/**
 * Only the first entry of the markdown list is shown. A missing list or entry gives an empty text.
 */
export function MarkdownWidgetView({ widget }: { widget: CmsWidgetModel<'markdown'> }) {
  return <MarkdownText data={widget.props.markdown?.[0]} />
}

export function RichTextWidgetView({ widget }: { widget: CmsWidgetModel<'richText'> }) {
  return <MarkdownText data={widget.props.richtext} />
}

function MarkdownText({ data = '' }: { data?: string | undefined }) {
  // Parsing runs again only when the string changes, not on every render of the parent.
  const blocks = useMemo(() => readMarkdown(data), [data])
  // The position can serve as key because blocks hold no state and are replaced together when the
  // text changes.
  return (
    <ThemedView style={styles.text}>
      {blocks.map((block, place) => (
        <BlockView key={place} block={block} />
      ))}
    </ThemedView>
  )
}

const headings = ['h1', 'h2', 'h3'] as const

function BlockView({ block: { kind, level, mark, spans } }: { block: Block }) {
  if (kind === 'rule') return <ThemedView style={styles.rule} />
  const text = spans.map((span, place) => <SpanView key={place} span={span} />)
  // Levels beyond the table fall back to the smallest look: level 4 reads index 3, finds nothing
  // and takes h3, while aria-level still says 4.
  if (kind === 'heading')
    return (
      <ThemedText
        accessibilityRole="header"
        aria-level={level}
        style={[styles.heading, styles[headings[level - 1] ?? 'h3']]}
      >
        {text}
      </ThemedText>
    )
  // Every kind not handled so far is drawn as body text; a quote only adds its own style on top.
  if (kind !== 'item') return <ThemedText style={[styles.body, kind === 'quote' && styles.quote]}>{text}</ThemedText>
  // Each level indents by 16, so level 2 starts at 32. The mark has its own column, which keeps
  // wrapped lines clear of it.
  return (
    <ThemedView style={[styles.item, { marginLeft: level * 16 }]}>
      <ThemedText style={[styles.body, styles.mark]}>{mark}</ThemedText>
      <ThemedText style={[styles.body, styles.itemText]}>{text}</ThemedText>
    </ThemedView>
  )
}

function SpanView({ span: { text, bold, italic, href } }: { span: Span }) {
  const look = [bold && styles.bold, italic && styles.italic]
  // Only a missing href makes plain text. An empty one still looks like a link, but followLink
  // ignores it.
  if (href === undefined) return <ThemedText style={look}>{text}</ThemedText>
  return (
    <TextLink style={[styles.link, look]} onPress={() => followLink(href)}>
      {text}
    </TextLink>
  )
}

const styles = createStyle({
  text: { paddingHorizontal: 16, paddingVertical: 8, gap: 8 },
  heading: { marginTop: 8, fontWeight: '700', color: '@white' },
  h1: { fontSize: 20, lineHeight: 26 },
  h2: { fontSize: 16, lineHeight: 22 },
  h3: { fontSize: 14, lineHeight: 20 },
  body: { fontSize: 14, lineHeight: 21, color: '@markdownWidgetFontColor' },
  quote: { paddingLeft: 12, borderLeftWidth: 2, borderLeftColor: '@bc1', color: '@light2' },
  item: { flexDirection: 'row', gap: 8 },
  mark: { minWidth: 12, color: '@goldText' },
  itemText: { flex: 1 },
  rule: { height: 1, marginVertical: 8, backgroundColor: '@dark4' },
  bold: { fontWeight: '700' },
  italic: { fontStyle: 'italic' },
  link: {
    fontSize: '@markdownWidgetLinkFontSize',
    lineHeight: 24,
    textDecorationLine: '@markdownWidgetLinkTextDecorationLine',
    color: '@goldText',
  },
})
