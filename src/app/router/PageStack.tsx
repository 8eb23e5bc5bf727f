import {
  BaseNavigationContainer,
  DarkTheme,
  LocaleDirContext,
  type NavigationContainerRef,
  type ParamListBase,
} from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { useImperativeHandle, useRef, type ReactNode } from 'react'
import { pageNames } from '@/base/routeTable'
import { Page } from './Page'
import type { MountedPage, PageStackProps } from './pageStackProps'
import { groupOf } from './routes'

const { Navigator, Screen } = createNativeStackNavigator<Record<string, undefined>>()

const stateOf = (routes: MountedPage[]) => ({ index: routes.length - 1, routes })

/**
 * The native stack, with its swipe-back gesture. It leaves the back key to the app, whose history is longer than the
 * mounted stack. Pages switch without animation and use our own headers.
 */
export function PageStack({ ref, initialPages, onSwipedBack }: PageStackProps): ReactNode {
  const container = useRef<NavigationContainerRef<ParamListBase>>(null)
  // The container drops what it gets between its mount and `onReady`.
  const early = useRef<MountedPage[]>(undefined)
  const show = (pages: MountedPage[]) => {
    if (container.current?.isReady()) container.current.resetRoot(stateOf(pages))
    else early.current = pages
  }
  useImperativeHandle(ref, () => ({ show }), [])
  return (
    <LocaleDirContext.Provider value="ltr">
      <BaseNavigationContainer
        ref={container}
        theme={DarkTheme}
        initialState={stateOf(initialPages)}
        onReady={() => early.current && show(early.current)}
        onStateChange={(state) => state && onSwipedBack(state.routes.at(-1)?.key ?? '')}
      >
        {/* Unless told otherwise, iOS 26 takes any swipe to the right for the one from the edge, even in a form. */}
        <Navigator screenOptions={{ headerShown: false, animation: 'none', fullScreenGestureEnabled: false }}>
          {pageNames.map((name) => (
            <Screen
              key={name}
              name={name}
              component={Page}
              options={{ gestureEnabled: groupOf(name).backSwipe !== false }}
            />
          ))}
        </Navigator>
      </BaseNavigationContainer>
    </LocaleDirContext.Provider>
  )
}
