import { Component, type ErrorInfo, type ReactNode } from 'react'
import { Pressable, StyleSheet, Text } from 'react-native'
import { domainStore } from '@/config/domainStore'
import { crashReports } from '@/platform/crashReports'
import { showAlert } from '@/ui/overlays/showAlert'

interface State {
  error?: Error
  componentStack?: string
}

/** A view that fails disappears alone. It stays away until it is mounted anew. */
export class ErrorBoundary extends Component<{ children: ReactNode }, State> {
  override state: State = {}

  static getDerivedStateFromError(error: unknown): State {
    return { error: error instanceof Error ? error : new Error(String(error)) }
  }

  override componentDidCatch(error: Error, info: ErrorInfo): void {
    const componentStack = info.componentStack ?? undefined
    this.setState({ componentStack })
    crashReports.record(error, componentStack)
  }

  override render(): ReactNode {
    const { error, componentStack } = this.state
    if (!error) return this.props.children
    if (!domainStore.debug) return null
    return (
      <Pressable
        accessibilityRole="button"
        style={styles.notice}
        onPress={() => showAlert(error.message, componentStack ?? '', [{ text: 'OK' }])}
      >
        <Text>Something went wrong:</Text>
        <Text>{error.message}</Text>
      </Pressable>
    )
  }
}

const styles = StyleSheet.create({
  notice: { backgroundColor: 'white', marginVertical: 5 },
})
