/** What happens to the session, and to whose. Never its token. */
interface News {
  accountId: string
  isOver: boolean
}

let channel: BroadcastChannel | undefined

/** Old browsers have no channels, and one that denies its storage may refuse them too. */
function open(): BroadcastChannel | undefined {
  try {
    return (channel ??= new BroadcastChannel('session'))
  } catch {
    return undefined
  }
}

/** The browser's other tabs with this app. */
export const otherTabs = {
  exist: true,

  tell(news: News): void {
    open()?.postMessage(news)
  },

  listen(listener: (news: News) => void): void {
    open()?.addEventListener('message', ({ data }: MessageEvent<News>) => listener(data))
  },
}
