import type { ArtworkProps } from './Artwork'

const fill = { position: 'absolute', width: '100%', height: '100%' } as const

/** A plain element: `Image` renders three times per picture and requests it during layout, which costs a grid frames. */
export function Artwork({ url, resizeMode, onError }: ArtworkProps) {
  return (
    <img
      src={url}
      alt=""
      decoding="async"
      draggable={false}
      style={{ ...fill, objectFit: resizeMode }}
      onError={onError}
    />
  )
}
