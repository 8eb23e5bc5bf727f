import { observer } from 'mobx-react-lite'
import { appStore } from '@/base/appStore'
import { themedNavigationStyles } from '@/ui/theme/navigationStyles'
import { ThemedView } from '@/ui/theme/themed'
import { BackButton, HeaderTitle } from './headerKit'
import type { BackOptions, ScreenNavigation } from './headerKitModels'

const stackNavigation: ScreenNavigation = { navigate: appStore.popTo, goBack: appStore.goBack }

export interface SubPageHeaderProps extends BackOptions {
  title: string
  subtitle?: string
  hasBack?: boolean
}

/** A sub-page's header, with a back button when there is a page to return to. */
export const SubPageHeader = observer(function SubPageHeader({
  title,
  subtitle,
  hasBack = true,
  ...back
}: SubPageHeaderProps) {
  return (
    <ThemedView style={themedNavigationStyles.headerStyle}>
      <ThemedView style={themedNavigationStyles.leftHandContainer}>
        {hasBack && appStore.prevRouteName ? <BackButton navigation={stackNavigation} {...back} /> : null}
      </ThemedView>
      <ThemedView style={themedNavigationStyles.titleContainer}>
        <HeaderTitle title={title} subtitle={subtitle} />
      </ThemedView>
    </ThemedView>
  )
})
