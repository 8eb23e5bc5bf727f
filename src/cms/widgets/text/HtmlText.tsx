/*
 * Parses HTML into the blocks that RichText also draws for Markdown.
 */
import { readHtml } from './html'
import { RichText } from './MarkdownWidgetView'

export function HtmlText({ html }: { html: string }) {
  return <RichText blocks={readHtml(html)} />
}
