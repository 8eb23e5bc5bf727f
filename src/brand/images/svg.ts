/**
 * Inline SVG as an image source: sharp at any size and available at first paint. On phones only themed images can show
 * it; a plain Image shows nothing.
 */
export function svg(width: number, height: number, content: string) {
  const text = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`
  return { uri: `data:image/svg+xml,${encodeURIComponent(text)}` }
}

/** An icon from the icon set; themed images tint it. */
export const icon = (name: string) => ({ uri: `icon:${name}` })
