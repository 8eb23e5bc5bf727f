/*
 * Puts the last login at the start of a strip and the clock and session timer at its end, each
 * behind its own feature flag, with the verification strip underneath. The parts are loaded
 * lazily, with placeholders in their stead until then.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { accountStore } from '@/session/account/accountStore'
import { expectedCustomer } from '@/session/login/expectedCustomer'
import { lazyView } from '@/ui/lazy/lazyView'
import { placeholder } from '@/ui/lazy/placeholder'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { VerifyNowStrip } from './RegistrationStrips'

/**
 * The placeholder's 14 is the height of one text line in the loaded component, so the single row
 * arrives without a jump.
 */
export const LastLoginTime = lazyView(async () => (await import('./LastLoginTime')).LastLoginTime, {
  kind: 'decoration',
  loading: placeholder(14),
})
const HeaderClock = lazyView(async () => (await import('@/ui/header/HeaderClock')).HeaderClock, {
  kind: 'decoration',
  loading: placeholder(14),
})
const SessionTimer = lazyView(async () => (await import('@/session/compliance/SessionTimer')).SessionTimer, {
  kind: 'decoration',
  loading: placeholder(14),
})

/** The strip below the header: last login, clock and session duration. */
export const SecondHeader = observer(function SecondHeader() {
  // An expected customer counts as well, so the strip can take its place while the account is
  // still null.
  const isLoggedIn = accountStore.account !== null || expectedCustomer.isExpected
  // The clock also decides the layout: beside it, the last login is stacked in two lines.
  const hasClock = Globals.Features('header.secondHeader.showLiveClock')
  // A clock is enough to show the strip to someone logged out. The main flag switches off
  // everything here, the verification strip included.
  if (!Globals.Features('header.secondHeader') || !(isLoggedIn || hasClock)) return null
  return (
    <>
      <ThemedView style={styles.strip}>
        {Globals.Features('header.secondHeader.showLastLoginTime') && <LastLoginTime singleRow={!hasClock} />}
        <ThemedView style={styles.end}>
          {hasClock && (
            <ThemedView>
              <HeaderClock marginBottom={0} />
            </ThemedView>
          )}
          {Globals.Features('header.secondHeader.sessionDuration') && <SessionTimer />}
        </ThemedView>
      </ThemedView>
      <VerifyNowStrip />
    </>
  )
})

const styles = createStyle({
  strip: {
    minHeight: 20,
    paddingHorizontal: 12,
    paddingBottom: 3,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    backgroundColor: '@headerSecondaryBackground',
  },
  end: { marginLeft: 'auto', alignItems: 'flex-end' },
})
