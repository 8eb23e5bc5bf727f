/*
 * Shows the header of a competition page, with everything it displays read from the presenter's
 * `pm`, a `CompetitionTabsPM`. Presses go back to the same object: a tab calls its own `open`, and
 * a choice in the dropdown calls `goToComp`, and both end in a navigation. The only state kept
 * here is whether the choice sheet is open.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Globals } from '@/base/Globals'
import { SportMenu } from '@/navigation/sportMenu/SportMenu'
import { presenter } from '@/ui/binding/presenter'
import { IconButton } from '@/ui/controls/IconButton'
import { SubPageHeader } from '@/ui/header/SubPageHeader'
import { ChoiceSheet } from '@/ui/overlays/ChoiceSheet'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { CompetitionTabsPM } from './CompetitionTabsPM'

/**
 * The highlighted tab is found by position, not by route: index 0 gets the active styles. The
 * order of `pm.tabs` therefore decides it, so a competition with futures alone shows that tab as
 * active.
 */
export const CompetitionHeader = presenter(CompetitionTabsPM, function CompetitionHeader({ pm }) {
  // One flag drives two things that belong together, the side margins of a tab and the line drawn
  // after it, the last tab included.
  const hasSeparators = Globals.Features('header.tabs.supportLineBreaks')
  return (
    <>
      {Globals.Features('sportMenu.showInSportsViews') && <SportMenu activeSport={pm.sport} />}
      <ThemedView style={Variables.CompetitionTabs.headerStyle}>
        <SubPageHeader title={pm.compName} subtitle={pm.catName} />
        <CompetitionDropdown pm={pm} />
      </ThemedView>
      <ThemedView style={styles.tabs}>
        {pm.tabs.map(({ pageTitle, open }, index) => (
          <ThemedView key={pageTitle} style={styles.place}>
            <ThemedButton
              style={[styles.tab, index === 0 && styles.activeTab, hasSeparators && styles.separatedTab]}
              onPress={open}
            >
              <ThemedText numberOfLines={1} style={[styles.title, index === 0 && styles.activeTitle]}>
                {pageTitle}
              </ThemedText>
            </ThemedButton>
            {hasSeparators && <ThemedView style={styles.separator} />}
          </ThemedView>
        ))}
      </ThemedView>
    </>
  )
})

/**
 * The sheet reports only an index. It is valid because the choices and the lookup in `onChoose`
 * use the same `competitions` array in the same order, so sorting or filtering just one of them
 * would open the wrong competition.
 */
const CompetitionDropdown = observer(function CompetitionDropdown({ pm }: { pm: CompetitionTabsPM }) {
  const [isOpen, setIsOpen] = useState(false)
  const { competitions } = pm
  const title = Globals.translate('betslip.more')
  // This return has to stay below `useState`, since React needs the same hooks to run on each
  // render.
  if (!competitions.length) return null
  return (
    <>
      <IconButton
        icon="dots-three-vertical"
        label={title}
        size={22}
        color="@helperButton"
        style={styles.trigger}
        onPress={() => setIsOpen(true)}
      />
      <ChoiceSheet
        visible={isOpen}
        title={title}
        choices={competitions.map(({ name }) => ({ label: name }))}
        onChoose={(index) => pm.goToComp(competitions[index]!.id)}
        onClose={() => setIsOpen(false)}
      />
    </>
  )
})

/**
 * The trigger is positioned absolutely and takes no width from the title. Active and plain tabs
 * share the 2-pixel border and differ only in its colour, so the highlight moves no text.
 */
const styles = createStyle({
  trigger: { position: 'absolute', top: 0, right: 0, bottom: 0 },
  tabs: { flexDirection: 'row', backgroundColor: '@tabsBackground' },
  place: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  tab: { flex: 1, height: 44, justifyContent: 'center', borderBottomWidth: 2, borderBottomColor: '@tabsUnderline' },
  activeTab: { borderBottomColor: '@tabsHeaderButtonActive' },
  separatedTab: { marginHorizontal: 5 },
  separator: { width: 1, height: 22, backgroundColor: '@tabsLineBreak' },
  title: { fontSize: 14, fontWeight: '700', textAlign: 'center', color: '@tabsText' },
  activeTitle: { color: '@tabsActiveText' },
})
