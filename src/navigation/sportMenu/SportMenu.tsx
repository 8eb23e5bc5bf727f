/*
 * Lays out the entries of its presentation model in a horizontal scroller, or renders nothing
 * while the model is hidden. The scroller gets the active index and the number of entries; each
 * item gets its entry, the active sport and the in-play state.
 */
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { SportMenuItem } from './SportMenuItem'
import { SportMenuPM } from './SportMenuPM'
import { SportMenuScroll } from './SportMenuScroll'

/** The horizontal strip of sports and shortcuts under the app header. */
export const SportMenu = presenter(SportMenuPM, function SportMenu({ pm }) {
  if (pm.isHidden) return null
  // A change here renders the strip, but an item skips its own render if its entry, highlight and
  // in-play state are unchanged.
  const { sports, activeSport, isInplay } = pm
  // The key joins code and id, so entries with the same code stay apart when their ids differ.
  return (
    <ThemedView
      role="navigation"
      aria-label={Globals.translate('top_nav.links.sportsbook.label')}
      style={styles.container}
    >
      <SportMenuScroll
        shadow={Boolean(Globals.Features('sportMenu.shadowEffect'))}
        scrollToNumber={pm.activeIndex}
        elementsLength={sports.length}
        scrollContainerStyle={styles.scroll}
        contentContainerStyle={styles.strip}
      >
        {sports.map((sport) => (
          <SportMenuItem
            key={`${sport.code} ${sport.id ?? ''}`}
            sport={sport}
            activeSport={activeSport}
            isInPlay={isInplay}
          />
        ))}
      </SportMenuScroll>
    </ThemedView>
  )
})

/**
 * The container, the strip and the items' cells share one height token and have to change
 * together.
 */
const styles = createStyle({
  container: { height: '@sportsMenuHeight', backgroundColor: '@sportSliderBackground' },
  scroll: { backgroundColor: '@sportSliderScrollBackground' },
  strip: { height: '@sportsMenuHeight', flexDirection: 'row', paddingHorizontal: '@sportSliderSportPadding' },
})
