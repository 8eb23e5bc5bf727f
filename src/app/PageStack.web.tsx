import {
  BaseNavigationContainer,
  createNavigatorFactory,
  StackRouter,
  useNavigationBuilder,
  type ParamListBase,
  type StackActionHelpers,
  type StackNavigationState,
  type StackRouterOptions,
} from '@react-navigation/native'
import type { ComponentProps, ReactNode } from 'react'
import { StyleSheet, View, type ViewStyle } from 'react-native'

type State = StackNavigationState<ParamListBase>
type Options = ComponentProps<typeof PageNavigator>

/** The library's own view for the web weighs a quarter of the first load, mostly for headers that are not ours. */
function PageNavigator(props: { children: ReactNode; initialRouteName?: string; screenOptions?: object }) {
  const { state, descriptors, render } = useNavigationBuilder<
    State,
    StackRouterOptions,
    StackActionHelpers<ParamListBase>,
    object,
    object
  >(StackRouter, props)
  const shown = state.routes[state.index]
  // In an order of their own: the browser forgets how far a list was scrolled when its element moves.
  const mounted = state.routes.toSorted((a, b) => (a.key < b.key ? -1 : 1))
  return render(
    mounted.map((route) => (
      <View
        key={route.key}
        aria-hidden={route !== shown}
        style={[StyleSheet.absoluteFill, route === shown ? styles.shown : styles.hidden]}
      >
        {descriptors[route.key]?.render()}
      </View>
    )),
  )
}

/** Keeps its size, so that lists stay as they are, while the browser draws nothing of it. */
const hidden = { visibility: 'hidden', contentVisibility: 'hidden' } as ViewStyle

const styles = StyleSheet.create({ shown: { zIndex: 1 }, hidden })

const { Navigator, Screen } = createNavigatorFactory(PageNavigator)() as {
  Navigator: (props: Options) => ReactNode
  Screen: (props: { name: string; component: (props: never) => ReactNode }) => null
}

export const PageStack = { Container: BaseNavigationContainer, Navigator, Screen }

export const pageOptions = (): object => ({})
