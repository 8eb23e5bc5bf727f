/*
 * The browser's video element with limits on skipping ahead and on speed. What counts as watched
 * is the stretch played without a gap from the start.
 */
import type { VideoPlayerProps } from './VideoPlayer'
import { skipTolerance } from './videoState'

/**
 * Ranges are sorted by time, so a first one that starts later means the beginning was not played,
 * giving 0.
 */
const playedOf = ({ played }: HTMLVideoElement) =>
  played.length && played.start(0) < skipTolerance ? played.end(0) : 0

export function VideoPlayer({ source, width, onEvent }: VideoPlayerProps) {
  return (
    <video
      src={source}
      controls
      playsInline
      preload="metadata"
      onLoadedMetadata={() => onEvent({ type: 'ready' })}
      onError={() => onEvent({ type: 'failed' })}
      onEnded={({ currentTarget: video }) =>
        onEvent({ type: 'ended', played: playedOf(video), duration: video.duration })
      }
      onSeeking={({ currentTarget: video }) => {
        // With 20 seconds played, a jump to 60 returns to 20 if the tolerance is below 40. Seeking
        // back stays free.
        if (video.currentTime > playedOf(video) + skipTolerance) video.currentTime = playedOf(video)
      }}
      onRateChange={({ currentTarget: video }) => {
        // Slower playback is allowed.
        if (video.playbackRate > 1) video.playbackRate = 1
      }}
      style={{ width, height: (width * 9) / 16, objectFit: 'contain', backgroundColor: 'black' }}
    />
  )
}
