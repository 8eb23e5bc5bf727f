import type { VideoPlayerProps } from './VideoPlayer'

export function VideoPlayer({ source, width, onEnd }: VideoPlayerProps) {
  return (
    <video
      src={source}
      controls
      playsInline
      onEnded={onEnd}
      style={{ width, height: (width * 9) / 16, objectFit: 'contain', backgroundColor: 'black' }}
    />
  )
}
