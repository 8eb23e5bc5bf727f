import { BaseNavigationContainer, DarkTheme, LocaleDirContext, ThemeProvider } from '@react-navigation/native'
import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack'
import type { ComponentProps } from 'react'

const { Navigator, Screen } = createNativeStackNavigator<Record<string, undefined>>()

type ContainerProps = ComponentProps<typeof BaseNavigationContainer>

/** Holds the stack's state. It leaves the back key to the app, which knows more pages than the stack has mounted. */
function Container(props: ContainerProps) {
  return (
    <LocaleDirContext.Provider value="ltr">
      <ThemeProvider value={DarkTheme}>
        <BaseNavigationContainer {...props} />
      </ThemeProvider>
    </LocaleDirContext.Provider>
  )
}

/** The system's own stack of pages, with its gesture for going back. */
export const PageStack = { Container, Navigator, Screen }

/** Pages switch at once, and their headers are ours. */
export const pageOptions = (backSwipe: boolean): NativeStackNavigationOptions => ({
  headerShown: false,
  animation: 'none',
  gestureEnabled: backSwipe,
})
