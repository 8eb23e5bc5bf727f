/*
 * Renders the menu's sections in one of two forms: plain rows for the drawer, or cards for the
 * account page. It picks a tree of sections, lets `shownSections` remove what does not belong, and
 * maps the rest to rows. The trees are built during render, so as an observer it draws again when
 * the observable state they read changes.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { Globals } from '@/base/Globals'
import { quickLinksStore } from '@/cms/footer/quickLinksStore'
import { ListRow } from '@/ui/controls/ListRow'
import { Card } from '@/ui/layout/Card'
import { SectionTitle } from '@/ui/layout/SectionTitle'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { accountSections } from './accountSections'
import { DrawerMenuItem } from './DrawerMenuItem'
import { shownSections } from './MenuSection'
import { productSections } from './productSections'

interface DrawerMenuListProps {
  /** Called before a row's action runs. */
  closeModal?: () => void
  /** Only the account's sections, as cards for the account page. */
  accountOverview?: boolean
}

/** The app menu's sections, in the drawer or on the account page. */
export const DrawerMenuList = observer(function DrawerMenuList({ closeModal, accountOverview }: DrawerMenuListProps) {
  // Runs once, on mount. `void` discards the promise, since an effect may return nothing but a
  // cleanup function.
  useEffect(() => void quickLinksStore.load(), [])
  // The product tree is for the drawer alone; the account page gets the account sections even with
  // `drawerMenu.v2` on.
  const tree = Globals.Features('drawerMenu.v2') && !accountOverview ? productSections : accountSections
  const sections = shownSections(tree(), accountOverview === true)
  // These rows call their link directly, as there is no menu to close on the account page. Titles
  // and labels serve as keys, so they must be unique among their siblings.
  if (accountOverview)
    return sections.map(({ title, displayTitle, rows }) => (
      <ThemedView key={title}>
        {displayTitle && <SectionTitle kind="menu">{title}</SectionTitle>}
        <Card>
          {rows.map(({ label, icon, link }, place) => (
            <ListRow key={label} label={label} icon={icon} last={place === rows.length - 1} onPress={link} />
          ))}
        </Card>
      </ThemedView>
    ))
  return sections.map(({ title, displayTitle, rows }) => (
    <ThemedView key={title}>
      {displayTitle && (
        <ThemedView style={styles.header}>
          <ThemedText accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {title}
          </ThemedText>
        </ThemedView>
      )}
      {rows.map((row) => (
        <DrawerMenuItem key={row.label} row={row} closeModal={closeModal} />
      ))}
    </ThemedView>
  ))
})

const styles = createStyle({
  header: { height: 40, paddingHorizontal: 12, justifyContent: 'center', backgroundColor: '@drawerMenuSectionHeader' },
  title: { fontSize: 14, lineHeight: 18, fontWeight: '700', color: '@drawerMenuSectionHeaderText' },
})
