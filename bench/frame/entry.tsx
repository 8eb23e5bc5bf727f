// The smallest app on the same stack: React, react-native-web, navigation, a list and MobX.
import { LegendList } from '@legendapp/list/react-native'
import { NavigationContainer } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { registerRootComponent } from 'expo'
import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { Text } from 'react-native'

/**
 * Each string is also its row's key, so the values have to differ.
 */
const rows = observable(['1', '2', '3'])
const Stack = createNativeStackNavigator()
const Rows = observer(() => (
  <LegendList data={rows} keyExtractor={(row) => row} renderItem={({ item }) => <Text>{item}</Text>} recycleItems />
))

// `start.bench.mjs` times this app until the first element with `dir=auto` appears in `#root`, so
// it has to render some text without waiting for a server.
registerRootComponent(() => (
  <NavigationContainer>
    <Stack.Navigator>
      <Stack.Screen name="Rows" component={Rows} />
    </Stack.Navigator>
  </NavigationContainer>
))
