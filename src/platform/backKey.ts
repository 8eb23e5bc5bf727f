import { BackHandler } from 'react-native'

/** Whoever asked last gets the back key first; a taker that returns false passes it on. The result lets go of it. */
export function addBackKeyHandler(taker: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', taker)
  return () => subscription.remove()
}
