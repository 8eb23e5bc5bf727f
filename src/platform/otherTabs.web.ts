/** What happens to the session, and to whose. Never its token. */
interface News {
  accountId: string
  isOver: boolean
}

let channel: BroadcastChannel | undefined
const open = () => (channel ??= typeof BroadcastChannel === 'undefined' ? undefined : new BroadcastChannel('session'))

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
