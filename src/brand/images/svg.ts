/**
 * A picture as an image source. Drawn as text it stays sharp at every size and is there with the first paint; themed
 * images show it on phones too, where a plain image view shows nothing.
 */
export function svg(width: number, height: number, content: string) {
  const text = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`
  return { uri: `data:image/svg+xml,${encodeURIComponent(text)}` }
}

/** An icon of the icon set; themed images tint it. */
export const icon = (name: string) => ({ uri: `icon:${name}` })
