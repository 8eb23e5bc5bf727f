/*
 * Lays out a sub-page's header: a back button on the left, then the title. Options that
 * `SubPageHeader` does not use itself pass through `PageBackButton` to `BackButton`, which decides
 * where a press leads.
 */
import { observer } from 'mobx-react-lite'
import { appStore } from '@/base/appStore'
import { themedNavigationStyles } from '@/ui/theme/navigationStyles'
import { ThemedView } from '@/ui/theme/themed'
import { BackButton, HeaderTitle } from './headerKit'
import type { BackOptions, ScreenNavigation } from './headerKitModels'

/**
 * Both functions are called without `appStore` as their `this`, so they must not rely on it.
 * `BackButton` uses only `navigate` of the two.
 */
const stackNavigation: ScreenNavigation = { navigate: appStore.popTo, goBack: appStore.goBack }

/** Absent when there is no page to return to. */
export const PageBackButton = observer(function PageBackButton(back: BackOptions) {
  return appStore.prevRouteName ? <BackButton navigation={stackNavigation} {...back} /> : null
})

export interface SubPageHeaderProps extends BackOptions {
  title: string
  subtitle?: string
  /** See `HeaderTitle`. */
  isPageBelow?: boolean
  /**
   * Even when true, the button needs a previous route.
   */
  hasBack?: boolean
}

export function SubPageHeader({ title, subtitle, isPageBelow, hasBack = true, ...back }: SubPageHeaderProps) {
  return (
    <ThemedView style={themedNavigationStyles.headerStyle}>
      <ThemedView style={themedNavigationStyles.leftHandContainer}>
        {hasBack && <PageBackButton {...back} />}
      </ThemedView>
      <ThemedView style={themedNavigationStyles.titleContainer}>
        <HeaderTitle title={title} subtitle={subtitle} isPageBelow={isPageBelow} />
      </ThemedView>
    </ThemedView>
  )
}
