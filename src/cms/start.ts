import { createElement } from 'react'
import { responsibleGamingMessage } from '@/forms/formSlots'
import { footerView } from '@/sports/event/PageFooter'
import { Footer, ResponsibleGamingMessage } from './footer/Footer'

export function start(): void {
  footerView.fill(() => createElement(Footer, { darkContent: true }))
  responsibleGamingMessage.fill(() => createElement(ResponsibleGamingMessage))
}
