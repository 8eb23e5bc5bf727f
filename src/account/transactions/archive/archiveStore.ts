import { Globals } from '@/base/Globals'
import { PagedResource } from '@/base/PagedResource'
import { Resource } from '@/base/Resource'
import { accountApi } from '@/net/requests/account'

/** A record taken over from the old platform. Its members depend on the kind, and none of them is checked. */
export interface OldRecord {
  /** Ids alone are not unique there. */
  key: string
  fields: Readonly<Record<string, unknown>>
}

const keyed = (records: readonly OldRecord['fields'][] | undefined, offset = 0): OldRecord[] =>
  (records ?? []).map((fields, position) => ({ key: `${String(fields.id)}_${offset + position}`, fields }))

/** The two services that hold the old platform's records. Both take a kind and two days. */
export const archiveStore = {
  migrated: new Resource(async (kind: string, from: string, to: string) =>
    keyed((await accountApi.getMigratedTransactions(kind, from, to)).properties),
  ),

  historical: new PagedResource(
    async ({ index }, kind: string, from: string, to: string) => {
      const pageSize = Globals.Features('account.historicalTransactions.pageOffsetValue')
      const offset = index * pageSize
      const { properties, count } = await accountApi.getHistoricalTransactions(kind, from, to, offset)
      const items = keyed(properties, offset)
      return { items, hasMore: items.length > 0 && offset + pageSize < (count ?? 0) }
    },
    { keyOf: ({ key }) => key },
  ),
}
