import { observer } from 'mobx-react-lite'
import { appStore, type PageProps } from '../../base/appStore'
import { CmsPageView } from '../../cms/CmsPageView'

/** The page of a sport: the one that the link names, else the one that the customer was looking at. */
export const SportScreen = observer(function SportScreen({ params }: PageProps) {
  const sport = (params.sport ?? appStore.sport).toLowerCase()
  return <CmsPageView key={sport} route={`/sports/${sport}`} fallback="/sports/default" />
})
