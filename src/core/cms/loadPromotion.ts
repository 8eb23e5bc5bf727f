import { request } from '@/core/http'
import { readPromotions, type Promotion } from '@/core/wire/wireCms'

const ids = new Set<string>()
let found: Promise<Map<string, Promotion>> | undefined

/** Promotions requested in the same tick are batched. */
export async function loadPromotion(id: string): Promise<Promotion | undefined> {
  ids.add(id)
  found ??= Promise.resolve().then(loadAll)
  return (await found).get(id)
}

async function loadAll(): Promise<Map<string, Promotion>> {
  const query = { ids: [...ids].join() }
  ids.clear()
  found = undefined
  const reply = await request('GET', ['cms', 'promotions'], { query })
  return new Map(readPromotions(reply.promotions).map((promotion) => [promotion.id, promotion]))
}
