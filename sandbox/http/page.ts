/**
 * Builds a whole HTML document as one string, with its style inline, so that it needs no further
 * request. The title is escaped here, but `body` is inserted as it stands.
 */
const entities: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' }

/**
 * Replaces in a single pass, so the `&` of a new entity isn't escaped again: `a & b` gives `a
 * &amp; b`.
 */
export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (character) => entities[character] ?? '')

/**
 * In an `.order` grid, `output` sits in the second, flexible column, and a long text without
 * spaces wraps there instead of widening the page.
 */
const style = `
  :root { color-scheme: dark }
  body { background: #000; color: #fff; font: 14px/1.5 system-ui, sans-serif; margin: 0 auto; max-width: 760px; padding: 24px 16px }
  h1 { color: #d9bd7d; font-size: 20px } h2 { color: #ac8c47; font-size: 16px; margin: 28px 0 8px }
  a { color: #d9bd7d } code { color: #b0b0b0 }
  button { background: #ac8c47; border: 0; border-radius: 6px; color: #000; font: 600 14px system-ui; min-height: 44px; padding: 0 16px }
  input, textarea { background: #1e1e1e; border: 1px solid #7d7d7d; border-radius: 6px; box-sizing: border-box; color: #fff; font: 13px ui-monospace, monospace; padding: 10px; width: 100% }
  table { border-collapse: collapse; width: 100% } td, th { border-bottom: 1px solid #333; padding: 6px 8px 6px 0; text-align: left; vertical-align: top }
  .order { align-items: start; display: grid; gap: 4px 12px; grid-template-columns: 220px 1fr; margin-bottom: 12px }
  .order output { color: #b0b0b0; grid-column: 2; overflow-wrap: anywhere }
`

/** A small page. `body` is HTML: escape all external input first. */
export const page = (title: string, body: string) =>
  `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1"><title>${escapeHtml(title)}</title><style>${style}</style><body><h1>${escapeHtml(title)}</h1>${body}</body></html>`
