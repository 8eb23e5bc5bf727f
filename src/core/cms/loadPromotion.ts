import { request } from '@/core/http'
import { readPromotions, type Promotion } from '@/core/wire/wireCms'

interface Batch {
  ids: Set<string>
  found: Promise<Map<string, Promotion>>
}

let next: Batch | undefined

/** Promotions requested in the same tick are batched. */
export async function loadPromotion(id: string): Promise<Promotion | undefined> {
  next ??= openBatch()
  next.ids.add(id)
  return (await next.found).get(id)
}

function openBatch(): Batch {
  const ids = new Set<string>()
  const found = Promise.resolve().then(async () => {
    next = undefined
    const reply = await request('GET', ['cms', 'promotions'], { query: { ids: [...ids].join() } })
    return new Map(readPromotions(reply.promotions).map((promotion) => [promotion.id, promotion]))
  })
  return { ids, found }
}
