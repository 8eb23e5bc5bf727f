import { makeAutoObservable, observableRef } from 'mobx'
import type { GatewayPage } from './GatewayPage'

/** The gateway page on screen. Its modal is app-wide: on iOS, one inside a page would reload when another covers it. */
export const paymentPageStore = makeAutoObservable(
  { page: undefined as GatewayPage | undefined },
  { page: observableRef },
)
