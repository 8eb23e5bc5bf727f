import { scriptLiteral } from '@/core/wire/pageBridge'
import { hostOf } from '@/platform/url'
import { pair, splitValues } from './formFields'
import type { GatewayHandler } from './GatewayPage'
import { documentOf, postFormScript } from './pageParts'

function fieldsOf(formFields: string | undefined, prefill: string | undefined) {
  if (!formFields || !prefill) return []
  const names = formFields.split(',')
  const values = splitValues(prefill)
  return [...pair(names, values.length === names.length ? values : prefill.split(','))]
}

/** The result is read from the URL at which the gateway ends. */
export const formPostHandler: GatewayHandler = {
  getHtml({ url = '', formFields, formFieldsPrefill }) {
    if (!hostOf(url)) return undefined
    const fields = scriptLiteral(fieldsOf(formFields, formFieldsPrefill))
    return documentOf({ script: `${postFormScript}\npostForm(${scriptLiteral(url)}, ${fields})` })
  },
}
