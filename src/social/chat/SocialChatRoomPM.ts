import { makeAutoObservable, observableRef, reaction, runInAction, when } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import type { PageProps } from '@/base/routeTable'
import { core, type EventNode } from '@/core'
import { isNotFound } from '@/core/errors'
import { session } from '@/core/session'
import { socialApi, socialClassicApi } from '@/net/requests/social'
import { devWarn } from '@/platform/devWarn'
import { displayTime } from '@/ui/format/displayTime'
import { Conversation } from './Conversation'
import { roomTitle } from './roomTitles'

type Props = PageProps<'LiveChat'>

interface Combo {
  events: EventNode[]
  earliestEventTime: number | undefined
}

const findCombo = (id: string): ReturnType<typeof socialApi.getSocialCombo> =>
  socialApi.getSocialCombo(id).catch((error: unknown) => {
    if (isNotFound(error)) return {}
    throw error
  })

/** Null for a combination that does not exist. */
async function loadCombo(id: string): Promise<Combo | null> {
  const { selectionIds, earliestEventTime } = id ? await findCombo(id) : {}
  if (!selectionIds?.length) return null
  const { Events } = await socialClassicApi.getSelectionEvents(selectionIds)
  const values = (Events?.event ?? []).map((event) => event.id)
  return { events: await core.sports.getEvents({ filters: [{ field: 'id', values }] }), earliestEventTime }
}

export class SocialChatRoomPM {
  readonly combo = new Resource(loadCombo, { isPublic: true })
  /** Only while the room is on screen and somebody is logged in. */
  conversation: Conversation | undefined = undefined
  messageText = ''
  hasSendFailed = false
  /** True while the chat box is shown. */
  isChatShown = true
  private lastConversation: Conversation | undefined = undefined
  private currentlyEvent: EventNode | undefined = undefined
  private hasRedirected = false
  private stops: (() => void)[] = []

  constructor(private props: Props) {
    makeAutoObservable<this, 'props' | 'lastConversation' | 'currentlyEvent' | 'hasRedirected' | 'stops'>(
      this,
      {
        props: observableRef,
        conversation: observableRef,
        lastConversation: false,
        currentlyEvent: observableRef,
        combo: false,
        hasRedirected: false,
        stops: false,
      },
      { autoBind: true },
    )
  }

  get comboId(): string {
    return String(this.props.params.id ?? '')
  }

  get validComboId(): boolean {
    return Boolean(this.combo.value)
  }

  get events(): readonly EventNode[] {
    return this.combo.value?.events ?? []
  }

  get event(): EventNode | undefined {
    return this.events.find((event) => event === this.currentlyEvent) ?? this.events[0]
  }

  get liveChatHeadMainTitle(): string {
    return roomTitle(this.events)
  }

  get liveChatHeaderDateTitle(): string {
    const date = this.formatStart(0)
    return date && `${date} @`
  }

  get liveChatHeaderTimeTitle(): string {
    return this.formatStart(1)
  }

  get loggedIn(): boolean {
    return session.isLoggedIn
  }

  /** The steps follow the state, not the renders, so that there is never more than one run of each. */
  mount(): void {
    const now = { fireImmediately: true }
    this.stops = [
      reaction(() => this.comboId, this.loadData, now),
      reaction(() => this.combo.value, this.validateComboId, now),
      reaction(() => this.validComboId && this.loggedIn && `${this.comboId} ${session.epoch}`, this.initChat, now),
    ]
  }

  update(props: Props): void {
    this.props = props
  }

  dispose(): void {
    for (const stop of this.stops.splice(0)) stop()
    this.initChat(false)
  }

  handleMessageChange(text: string): void {
    this.messageText = text
    this.hasSendFailed = false
  }

  async sendMessage(): Promise<void> {
    const { messageText: text, conversation } = this
    if (!text.trim() || !conversation) return
    const isCurrent = session.mark()
    const earlier = new Set(conversation.messageList.map(({ messageId }) => messageId))
    const hasArrived = () =>
      conversation.messageList.some(
        (each) => each.message === text && !earlier.has(each.messageId) && conversation.isOwn(each),
      )
    this.handleMessageChange('')
    try {
      await conversation.send(text)
    } catch (error) {
      devWarn('A chat message was not sent', error)
      if (!isCurrent()) return
      runInAction(() => {
        this.messageText = [text, this.messageText].filter(Boolean).join(' ')
        this.hasSendFailed = true
      })
      // Only the reply may have been lost. Then the message appears in the room, and must not be sent again.
      this.stops.push(when(hasArrived, () => this.takeFromInput(text)))
    }
  }

  onClick(event: EventNode): void {
    this.currentlyEvent = event
  }

  onClickMore(): void {
    this.isChatShown = !this.isChatShown
  }

  private takeFromInput(text: string): void {
    if (this.hasSendFailed && this.messageText.startsWith(text))
      this.handleMessageChange(this.messageText.slice(text.length).trimStart())
  }

  /** Who comes back to a room that was not there has it looked for again: a gateway may have said so for a moment. */
  private loadData(comboId: string): void {
    void (this.combo.value === null ? this.combo.load(comboId) : this.combo.loadOnce(comboId))
  }

  /** It redirects only once, or Back could never get past this page. */
  private validateComboId(combo: Combo | null | undefined): void {
    for (const event of combo?.events ?? []) event.subscribe('keyMarket')
    if (combo !== null || this.hasRedirected) return
    this.hasRedirected = true
    Globals.navigate('CMS', { route: 'social', title: 'social' })
  }

  private initChat(isWanted: string | false): void {
    this.conversation?.close()
    this.lastConversation = this.conversation ?? this.lastConversation
    this.conversation = isWanted ? new Conversation(this.comboId, this.lastConversation) : undefined
    this.conversation?.open()
    if (!this.loggedIn) this.handleMessageChange('')
  }

  /** The feature holds the patterns of the date and of the time, joined by "@". */
  private formatStart(part: 0 | 1): string {
    const time = this.combo.value?.earliestEventTime
    const pattern = Globals.Features('liveChatDateTimeFormat').split('@')[part]?.trim()
    return time && pattern ? displayTime(time).format(pattern) : ''
  }
}
