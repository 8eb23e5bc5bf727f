import { observable, runInAction } from 'mobx'
import type { ComponentType } from 'react'
import type { CancelText } from '@/ui/lazy/showCodeMissing'

/** The modals that open by a flag of a store. The one that opened last is on top. */
export const modalOrder = [
  'betslip',
  'betPlaced',
  'bookingCode',
  'spinWheel',
  'documentUpload',
  'registration',
  'registrationStatus',
  'kbaQuestionnaire',
  'kycOverlay',
  'login',
  'locationPicker',
  'eventSearch',
  'casinoSearch',
  'casinoGame',
  'paymentPage',
  'cms',
  'more',
  'supportChat',
  'liveChat',
  'terms',
  'responsibleGamingVideo',
  'updateDownload',
  'fitToPlay',
  'restrictedLocation',
  'versionUpdate',
] as const

export type ModalName = (typeof modalOrder)[number]

interface RegisteredModal {
  isOpen: () => boolean
  load: () => Promise<ComponentType>
  close?: (() => unknown) | undefined
  closeText?: CancelText | undefined
}

/** Observable, because a lazily loaded feature registers its modals while the host is already mounted. */
export const modalRegistry = observable.map<ModalName, RegisteredModal>({}, { deep: false })

/**
 * For a feature's `start.ts`. The modal's code loads when `isOpen` first holds. It renders its `ModalBase` or
 * `ModalLayer` with no view around it: on iOS that is a plain view, which fills its parent. `close` is for a customer
 * who gives up on code that doesn't load; one that can't be refused then offers the logout.
 */
export function registerModal(
  name: ModalName,
  isOpen: () => boolean,
  load: () => Promise<ComponentType>,
  close?: () => unknown,
  closeText?: CancelText,
): void {
  runInAction(() => modalRegistry.set(name, { isOpen, load, close, closeText }))
}
