import { send } from '@/core/transport'
import { is } from '@/core/wire/checks'
import { parseJson } from '@/core/wire/parseJson'
import type { PaymentForm } from '@/net/replies/payments'
import { devWarn } from '@/platform/devWarn'
import { hostOf } from '@/platform/url'

/** A comma before a blank or a quote belongs to its value, as in a name, and so does any within JSON. */
export function splitValues(prefill: string): string[] {
  const values: string[] = []
  for (const part of prefill.split(/,(?=\w)/)) {
    const last = values.at(-1)
    if (last?.startsWith('{') && parseJson(last) === undefined) values.push(`${values.pop()},${part}`)
    else values.push(part)
  }
  return values
}

/** A repeated name keeps its first place and takes the later value. */
export const pair = (names: readonly string[], values: readonly string[]) =>
  new Map(names.map((name, i): [string, string | undefined] => [name, values[i]]))

/** The gateway's field names with their prefilled values. */
export function pairFormFields({ formFields, formFieldsPrefill }: PaymentForm): Map<string, string | undefined> {
  if (!formFields || !formFieldsPrefill) return new Map()
  const fields = pair(formFields.split(','), splitValues(formFieldsPrefill))
  if (fields.has('token')) fields.set('token', fields.get('token')?.replace('Basic ', ''))
  return fields
}

/** A field that holds a JSON record. */
export function getConfig(reply: PaymentForm, name: string): Record<string, unknown> | undefined {
  const config = parseJson(pairFormFields(reply).get(name) ?? '')
  return is.record(config) ? config : undefined
}

/**
 * Posts the reply's form without a page, and reads no answer. For a gateway that only wants to be notified: none of
 * today's does.
 */
export function submitForm(reply: PaymentForm): void {
  if (!reply.url || !hostOf(reply.url)) return
  const body = new FormData()
  for (const [name, value = ''] of pairFormFields(reply)) body.append(name, value)
  send(reply.url, { method: 'POST', headers: { Accept: 'application/json' }, body }).catch((error: unknown) =>
    devWarn('A payment form was not posted', error),
  )
}
