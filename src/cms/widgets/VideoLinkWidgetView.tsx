import { runInAction } from 'mobx'
import { useEffect } from 'react'
import { useWindowDimensions } from 'react-native'
import type { CmsWidgetModel } from '@/core'
import { columnOf } from '@/platform/column'
import { loginStore } from '@/session/login/loginStore'
import { VideoPlayer } from './VideoPlayer'

function setWatched(isWatched: boolean): void {
  runInAction(() => (loginStore.videoWatched = isWatched))
}

/** A video that the customer must watch to the end each time its page opens. */
export function VideoLinkWidgetView({ widget }: { widget: CmsWidgetModel<'videoLink'> }) {
  const width = columnOf(useWindowDimensions().width)
  const { link } = widget.props
  useEffect(() => setWatched(false), [])
  return link ? <VideoPlayer source={link} width={width} onEnd={() => setWatched(true)} /> : null
}
