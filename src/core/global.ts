import { makeAutoObservable } from 'mobx'

/** Written by the app when it leaves the screen and returns. */
export const global = makeAutoObservable({ backgrounded: false })
