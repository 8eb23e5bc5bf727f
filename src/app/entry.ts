import '@/platform/polyfills'
import './boot/fetchStartup'
// A deep import: the package's index would put its whole native bridge into the web's first load.
import registerRootComponent from 'expo/build/launch/registerRootComponent'
import { AppRegistry, Platform } from 'react-native'
import { brandConfig } from '@/brand/config'
import { reportUncaughtErrors } from '@/platform/errors/uncaughtErrors'
import { BrandRoot } from './shell/BrandRoot'

reportUncaughtErrors()
registerRootComponent(BrandRoot)
// The names by which the operator's own native shells start the app.
if (Platform.OS !== 'web')
  AppRegistry.registerComponent(Platform.OS === 'ios' ? 'SportsApp' : brandConfig.name, () => BrandRoot)
