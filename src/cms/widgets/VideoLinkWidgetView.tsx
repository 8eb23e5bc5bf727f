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

/** A clip that the customer has to see to its end, each time that its page opens. */
export function VideoLinkWidgetView({ widget }: { widget: CmsWidgetModel<'videoLink'> }) {
  const width = columnOf(useWindowDimensions().width)
  const { link } = widget.props
  useEffect(() => setWatched(false), [])
  return link ? <VideoPlayer source={link} width={width} onEnd={() => setWatched(true)} /> : null
}
