import { makeAutoObservable } from 'mobx'
import { loginStore } from '@/session/login/loginStore'

/** Seconds that may be missing from a video: players round their times. */
export const skipTolerance = 0.5

export type VideoEvent =
  | { type: 'loading' | 'ready' | 'failed' }
  /** `played` is the length in seconds of the unbroken stretch that was played from the start. */
  | { type: 'ended'; played: number; duration: number }

/** The video on screen. It counts as watched only when it was played through. */
class VideoState {
  status: 'loading' | 'ready' | 'failed' = 'loading'

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  restart(): void {
    this.status = 'loading'
    loginStore.videoWatched = false
  }

  onEvent(event: VideoEvent): void {
    if (event.type !== 'ended') this.status = event.type
    else if (event.played >= event.duration - skipTolerance) loginStore.videoWatched = true
  }
}

export const videoState = new VideoState()
