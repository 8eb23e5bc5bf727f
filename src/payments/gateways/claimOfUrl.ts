import { domainStore } from '@/config/domainStore'

/** What a gateway says by the URL at which it returns the customer. */
export type Claim = 'failure' | 'success' | 'pending'

/** The first match wins. */
const rules: { claim: Claim; words: string[]; page: string }[] = [
  {
    claim: 'failure',
    words: ['CANCELLED', 'CANCELED', 'CANCEL', 'FAILURE', 'FAILED', 'FAIL', 'DECLINED'],
    page: 'error',
  },
  { claim: 'success', words: ['SUCCESS', 'OK'], page: 'confirm' },
  { claim: 'pending', words: [], page: 'pending' },
]

/** Nothing for a URL of another host, and for one that can't be decoded. */
export function claimOfUrl(url: string): Claim | undefined {
  if (!domainStore.isWebsiteUrl(url)) return undefined
  const { pathname, search, searchParams } = new URL(url)
  let found: string[]
  try {
    found = decodeURIComponent(pathname + search).split(/[^A-Za-z\d]+/)
  } catch {
    return undefined
  }
  return rules.find(
    ({ words, page }) =>
      words.some((word) => found.includes(word)) ||
      searchParams.get('rid') === `route.deposit.${page}` ||
      `${pathname}/`.includes(`/deposit/${page}/`),
  )?.claim
}
