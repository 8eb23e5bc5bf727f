/*
 * Shows the video, or a retry notice once videoState has failed; player events go to that shared
 * state, which decides whether the video was watched.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { useWindowDimensions } from 'react-native'
import { Globals } from '@/base/Globals'
import { oneRow } from '@/cms/widgets/widgetRenderer'
import type { CmsWidgetModel } from '@/core'
import { columnOf } from '@/platform/column'
import { PartNotLoaded } from '@/ui/feedback/NotLoaded'
import { VideoPlayer } from './VideoPlayer'
import { videoState } from './videoState'

/** A video that the customer must watch to the end each time its page opens. */
const VideoLinkWidgetView = observer(function VideoLinkWidgetView(props: { widget: CmsWidgetModel<'videoLink'> }) {
  const width = columnOf(useWindowDimensions().width)
  const { link = '' } = props.widget.props
  // The cleanup resets too, so a video watched here no longer counts after the page closes.
  useEffect(() => {
    videoState.restart()
    return videoState.restart
  }, [])
  // A retry sets the status back to loading, which mounts a new player.
  if (videoState.status === 'failed')
    return <PartNotLoaded title={Globals.translate('page.video_not_loaded')} onRetry={videoState.restart} />
  return <VideoPlayer source={link} width={width} onEvent={videoState.onEvent} />
})

export const videoLinkRows = oneRow(VideoLinkWidgetView, ({ widget }) => widget.props.link)
