import { registerRootComponent } from 'expo'
import { AppRegistry, LogBox, Platform } from 'react-native'
import { brandConfig } from '../brand/config'
import { BrandRoot } from './BrandRoot'

LogBox.ignoreAllLogs()
registerRootComponent(BrandRoot)
// The names by which the operator's own native shells start the app.
if (Platform.OS !== 'web')
  AppRegistry.registerComponent(Platform.OS === 'ios' ? 'SportsApp' : brandConfig.name, () => BrandRoot)
