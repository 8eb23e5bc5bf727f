import { observer } from 'mobx-react-lite'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { themedNavigationStyles } from '@/ui/theme/navigationStyles'
import { ThemedView } from '@/ui/theme/themed'
import { BackButton, HeaderTitle } from './headerKit'

export interface SubPageHeaderProps {
  title: string
  subtitle?: string
  hasBack?: boolean
}

/** The one line above a page that is reached from another one, with the way back while there is one. */
export const SubPageHeader = observer(function SubPageHeader({ title, subtitle, hasBack = true }: SubPageHeaderProps) {
  return (
    <ThemedView style={themedNavigationStyles.headerStyle}>
      <ThemedView style={themedNavigationStyles.leftHandContainer}>
        {hasBack && appStore.prevRouteName ? <BackButton navigation={Globals} /> : null}
      </ThemedView>
      <ThemedView style={themedNavigationStyles.titleContainer}>
        <HeaderTitle title={title} subtitle={subtitle} />
      </ThemedView>
    </ThemedView>
  )
})
