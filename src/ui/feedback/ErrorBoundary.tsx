/*
 * Catches what its children throw while rendering and shows a message with one button in their
 * place. React first asks for the new state, which brings up the message, and then reports the
 * error with its component stack, which is stored and sent to the crash reports. The button either
 * restarts the app or clears the error so that the children are mounted anew. In debug mode a
 * second button shows the details.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react'
import { Pressable, StyleSheet, Text, View } from 'react-native'
import { Globals } from '@/base/Globals'
import { domainStore } from '@/config/domainStore'
import { crashReports } from '@/platform/errors/crashReports'
import { restart } from '@/platform/restart'
import { showAlert } from '@/ui/overlays/showAlert'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'

interface Props {
  /** Around the whole app: the message fills the screen and its button restarts the app. */
  isRoot?: boolean
  children: ReactNode
}

interface State {
  /**
   * Its presence alone decides whether the message or the children are rendered.
   */
  error?: Error | undefined
  componentStack?: string | undefined
}

/** Replaces a view that throws with a short message. Drawn from bare components, since ours may be what threw. */
export class ErrorBoundary extends Component<Props, State> {
  override state: State = {}

  static getDerivedStateFromError(error: unknown): State {
    // Anything can be thrown, even a string or undefined. Wrapping it makes sure that the state
    // holds a real error: a bare undefined would look like no error, and the children would be
    // rendered again.
    return { error: error instanceof Error ? error : new Error(String(error)) }
  }

  override componentDidCatch(error: Error, info: ErrorInfo): void {
    const componentStack = info.componentStack ?? undefined
    // The stack is known only now, after the message has been rendered, so this causes a second
    // render.
    this.setState({ componentStack })
    crashReports.record(error, componentStack)
  }

  /**
   * Only the error is cleared; a child that throws again simply brings the message back. It is an
   * arrow function because it is passed as a handler and needs its `this`.
   */
  private remount = () => this.setState({ error: undefined })

  override render(): ReactNode {
    const { isRoot, children } = this.props
    const { error, componentStack } = this.state
    if (!error) return children
    // Looked up only after a crash. The second argument is the English text that goes with the
    // key.
    const action = isRoot
      ? Globals.translate('page.restart', 'Restart the app')
      : Globals.translate('forms.try_again', 'Try again')
    return (
      <View role="alert" testID="error-state" style={isRoot ? styles.screen : styles.notice}>
        <Text style={isRoot ? styles.title : styles.text}>
          {Globals.translate('page.crashed', 'Something went wrong')}
        </Text>
        <Pressable
          accessibilityRole="button"
          style={[styles.button, isRoot && { width: 200, backgroundColor: desiredSkinTheme.bc1 }]}
          onPress={isRoot ? restart : this.remount}
        >
          <Text style={[styles.action, isRoot && styles.restart]}>{action}</Text>
        </Pressable>
        {domainStore.debug && (
          <Pressable
            accessibilityRole="button"
            style={styles.button}
            onPress={() => showAlert(error.message, componentStack ?? '', [{ text: 'OK' }])}
          >
            <Text style={styles.text}>{error.message}</Text>
          </Pressable>
        )}
      </View>
    )
  }
}

/**
 * The colors are mostly fixed values and not theme tokens, in keeping with the bare components.
 * `notice` may wrap and shrink, as it takes the place of a view of unknown size.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 24, backgroundColor: 'black' },
  notice: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    flexShrink: 1,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 6,
    backgroundColor: '#191919',
  },
  title: { fontSize: 18, lineHeight: 24, fontWeight: '700', textAlign: 'center', color: 'white' },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '#b0b0b0' },
  button: { minHeight: 48, paddingHorizontal: 12, alignItems: 'center', justifyContent: 'center', borderRadius: 6 },
  action: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: 'white' },
  restart: { fontSize: 16, color: 'black' },
})
