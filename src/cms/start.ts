/*
 * Starts preloading the common widgets without waiting for them, and fills the slots through which
 * other modules draw the footer and the responsible gaming message.
 */
import { createElement } from 'react'
import { responsibleGamingMessage } from '@/forms/formSlots'
import { footerView } from '@/sports/event/PageFooter'
import { Footer, ResponsibleGamingMessage } from './footer/Footer'
import { preloadCommonWidgets } from './widgets/widgetRegistry'

export function start(): void {
  void preloadCommonWidgets()
  footerView.fill(() => createElement(Footer, { darkContent: true }))
  responsibleGamingMessage.fill(() => createElement(ResponsibleGamingMessage))
}
