import { BackHandler } from 'react-native'

/** The newest handler gets the back key first; returning false passes it on. Returns a disposer. */
export function addBackKeyHandler(taker: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', taker)
  return () => subscription.remove()
}
