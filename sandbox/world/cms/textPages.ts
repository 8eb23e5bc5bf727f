/*
 * Turns a table of routes into pages whose text comes from Markdown files. Each file is read once,
 * when the module loads, so a missing one makes the import fail and an edit shows only after a
 * restart. The site's address is filled in per call, as it is known only from the `Place`.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { WidgetRecord } from '@/core/wire/wireCms'
import type { Place } from './Place'
import { widget } from './widget'

/** Route, title, and the name of the text's file in the sibling folder. */
const rows = [
  ['aboutus', 'About Us', 'about-us'],
  ['termsandconditions', 'Terms of Service', 'terms-and-conditions'],
  ['privacypolicy', 'Privacy Policy', 'privacy-policy'],
  ['responsible-gaming', 'Responsible Gaming', 'responsible-gaming'],
  ['contactus', 'Contact Us', 'contact-us'],
  ['faq', 'BetVelmora101', 'faq'],
  ['gamerules', 'House Rules', 'game-rules'],
  ['cookies', 'Cookies Policy', 'cookies'],
  ['userpolicy', 'User Policy', 'user-policy'],
  ['licenses-page', 'Licenses', 'licenses'],
  ['w9form', 'Form W-9', 'w9-form'],
  ['spin-wheel-terms', 'Reward Wheel Terms', 'spin-wheel-terms'],
  ['bonus-terms', 'Bonus Terms', 'bonus-terms'],
] as const

const socialLinks = widget('socialLinks', { links: [{ type: 'facebook', url: 'https://social.example/velmora' }] })

export const textPages: Record<string, (place: Place) => WidgetRecord[]> = Object.fromEntries(
  rows.map(([route, title, file]) => {
    const source = readFileSync(join(__dirname, 'texts', `${file}.md`), 'utf8')
    const page = ({ site }: Place) => {
      const text = source.replaceAll('{SITE}', site)
      // Uses both kinds of text widget, as real editors do.
      const body =
        route === 'contactus' ? widget('richText', { richtext: text }) : widget('markdown', { markdown: [text] })
      return [widget('title', { title }), body, ...(route === 'contactus' ? [socialLinks] : [])]
    }
    // The route becomes a key of `pages`, so it has to be in lower case without outer slashes to
    // be found.
    return [route, page]
  }),
)
