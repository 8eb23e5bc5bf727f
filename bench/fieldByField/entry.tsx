// The baseline for the home list: a plain FlatList with field-by-field observable nodes, fed by the same stream.
// Written naively, but with nothing that slows it on purpose.
import { registerRootComponent } from 'expo'
import { makeAutoObservable, observable, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { FlatList, Pressable, StyleSheet, Text, View } from 'react-native'
import type { EventRecord, MarketRecord, SelectionRecord } from '../../src/core/wire/wire'

/**
 * One price button's data. Its fields are separate observables, so a price change redraws the
 * `Price` that reads them and not the row or the list around it.
 */
class Selection {
  id: number
  name: string
  type: string
  /**
   * Decimal odds times 1,000,000, and negative while suspended: -1,500,000 is a suspended 1.5.
   * Without a price it is 0, which shows as a dash.
   */
  price: number
  previousPrice = 0
  priceChanged = false
  priceChangedUp = false
  displayed = true
  selected = false
  teaser = false
  useSP = false
  displayOrder: number
  col: number

  constructor(record: SelectionRecord) {
    this.id = record.id
    this.name = record.name ?? ''
    this.type = record.type ?? ''
    this.price = record.price ?? 0
    this.displayOrder = record.displayOrder ?? 0
    this.col = record.col ?? 0
    // Has to come last, because it makes observable just the fields that exist by then. The
    // getters become computed values and `move` becomes an action.
    makeAutoObservable(this)
  }

  get suspended() {
    return this.price < 0
  }

  /**
   * American odds from the price's size, whatever its sign. 2,500,000 is a profit of 1.5 and gives
   * +150; 1,500,000 is a profit of 0.5 and gives -200. `Math.floor` rounds negative odds away from
   * zero: 1,910,000 gives -109.89, so -110.
   */
  get odds() {
    const profit = Math.abs(this.price) / 1_000_000 - 1
    if (profit <= 0) return '-'
    return profit >= 1 ? `+${Math.floor(profit * 100)}` : String(Math.floor(-100 / profit))
  }

  /**
   * The old price is needed for `previousPrice` and for the direction, so `price` is overwritten
   * last. Nothing here resets `priceChanged`, so the mark stays from the first move on.
   */
  move(price: number) {
    this.previousPrice = this.price
    this.priceChanged = true
    this.priceChangedUp = price > this.price
    this.price = price
  }
}

/**
 * Builds its selections from the wire record, in the record's order, of which a row shows the
 * first two. Fields missing from the record get a default.
 */
class Market {
  id: number
  name: string
  type: string
  displayed = true
  suspended: boolean
  line: number | undefined
  isMostBalanced: boolean
  selections: Selection[]

  constructor(record: MarketRecord) {
    this.id = record.id
    this.name = record.name ?? ''
    this.type = record.type ?? ''
    this.suspended = record.suspended ?? false
    // Turns null into undefined, because `Price` compares with undefined: a null would draw an
    // empty text. A line of 0 is kept and shown.
    this.line = record.line ?? undefined
    this.isMostBalanced = record.isMostBalanced ?? false
    this.selections = (record.selections ?? []).map((selection) => new Selection(selection))
    makeAutoObservable(this)
  }
}

/**
 * Hides the browser's global `Event` within this module. Building one builds its markets and their
 * selections too, so the whole tree exists before the list gets it.
 */
class Event {
  id: number
  name: string
  eventTime: number
  displayed = true
  suspended: boolean
  state: string
  participants: { name: string }[]
  numMarkets: number
  markets: Market[]

  constructor(record: EventRecord) {
    this.id = record.id
    this.name = record.name ?? ''
    this.eventTime = record.eventTime ?? 0
    this.suspended = record.suspended ?? false
    this.state = record.state ?? 'OPEN'
    this.participants = record.participants ?? []
    this.numMarkets = record.numMarkets ?? 0
    this.markets = (record.markets ?? []).map((market) => new Market(market))
    makeAutoObservable(this)
  }
}

/**
 * What the list draws. MobX leaves class instances in an observable array as they are, so these
 * are the same objects that `start` created.
 */
const events = observable<Event>([])
/**
 * Finds a selection by its id without a walk through the tree. It holds the very objects that the
 * rows draw, so a `move` on one reaches the screen. No component reads the map itself, so it need
 * not be observable.
 */
const selections = new Map<number, Selection>()

const Price = observer(({ market, selection }: { market: Market; selection: Selection }) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={`${selection.name} ${selection.odds}`}
    disabled={selection.suspended || market.suspended}
    style={[styles.price, selection.selected && styles.selected, selection.suspended && styles.suspended]}
  >
    {market.line !== undefined && <Text style={styles.line}>{market.line}</Text>}
    <View style={styles.oddsRow}>
      <Text style={[styles.odds, selection.priceChanged && (selection.priceChangedUp ? styles.up : styles.down)]}>
        {selection.odds}
      </Text>
      {selection.priceChanged && (
        <Text style={[styles.mark, selection.priceChangedUp ? styles.up : styles.down]}>
          {selection.priceChangedUp ? '⌃' : '⌄'}
        </Text>
      )}
    </View>
  </Pressable>
))

/**
 * The first letters of the first two words: "New York Giants" gives "NY". A double space makes an
 * empty word, which adds nothing.
 */
const initials = (name: string) =>
  name
    .split(' ')
    .map((word) => word[0])
    .join('')
    .slice(0, 2)

/** Same content and layout as the app's row. */
const Row = observer(({ event }: { event: Event }) => (
  <View style={styles.row}>
    <View style={styles.columns}>
      <View style={styles.names}>
        {event.participants.map(({ name }) => (
          <View key={name} style={styles.participant}>
            <View style={styles.badge}>
              <Text style={styles.initials}>{initials(name)}</Text>
            </View>
            <Text numberOfLines={2} style={styles.name}>
              {name}
            </Text>
          </View>
        ))}
      </View>
      {event.markets.slice(0, 3).map((market) => (
        <View key={market.id} style={styles.column}>
          {market.selections.slice(0, 2).map((selection) => (
            <Price key={selection.id} market={market} selection={selection} />
          ))}
        </View>
      ))}
    </View>
    <View style={styles.footer}>
      <Text style={styles.time}>{new Date(event.eventTime).toLocaleString()}</Text>
      <Text style={styles.more}>More Wagers: {event.numMarkets}</Text>
    </View>
  </View>
))

/**
 * `slice` reads the whole array, which subscribes the list to it, and hands `FlatList` a new plain
 * array after a change. With the same array again, `FlatList` would see equal props and keep its
 * old rows.
 */
const List = observer(() => (
  <FlatList
    style={styles.list}
    data={events.slice()}
    keyExtractor={(event) => String(event.id)}
    renderItem={({ item }) => <Row event={item} />}
  />
))

/**
 * Loads the events, builds and indexes their objects, and then opens the stream. In another order,
 * prices could arrive for selections that the map doesn't hold yet.
 */
async function start() {
  const pages = [0, 500].map(async (from) => {
    const body = JSON.stringify({ slice: { from, to: from + 500 }, sort: 'eventTime' })
    const reply = await fetch('/core/events', { method: 'POST', headers: { 'content-type': 'application/json' }, body })
    return ((await reply.json()) as { events: EventRecord[] }).events
  })
  // Both requests run at once, but `Promise.all` keeps their order, so the joined list stays
  // sorted by time.
  const records = (await Promise.all(pages)).flat()
  // Code after an `await` is outside any action, so the change to the observable array needs one
  // of its own.
  runInAction(() => events.replace(records.map((record) => new Event(record))))
  for (const event of events)
    for (const market of event.markets)
      for (const selection of market.selections) selections.set(selection.id, selection)

  const socket = new WebSocket(`ws://${location.host}/sportsbook-streaming-ws`)
  socket.onopen = () => {
    // Subscribes in two messages of up to 500 events, each event as a pair that starts with its
    // id.
    for (const from of [0, 500])
      socket.send(JSON.stringify(['s', ...records.slice(from, from + 500).map(({ id }) => [id, 2])]))
  }
  // A price message is flat: two leading entries, then pairs of id and price. In [1, "p", 12,
  // 1900000, 15, -2000000], selection 12 moves to 1.9, and 15 to a suspended 2.0. Messages with
  // another code are ignored, and so are ids that aren't in the map.
  socket.onmessage = ({ data }) => {
    const [, code, ...rest] = JSON.parse(String(data)) as [number, string, ...number[]]
    if (code !== 'p') return
    // One action for the whole message, so the buttons redraw after its last pair, and once even
    // if a selection occurs twice.
    runInAction(() => {
      for (let at = 0; at < rest.length; at += 2) selections.get(rest[at]!)?.move(rest[at + 1]!)
    })
  }
}

/**
 * A participant and a price button are both 35 high with a margin of 9, which keeps a name level
 * with its price. Change them together.
 */
const styles = StyleSheet.create({
  list: { height: '100%', backgroundColor: '#000' },
  row: {
    paddingHorizontal: 8,
    marginHorizontal: 8,
    backgroundColor: '#191919',
    borderBottomWidth: 1,
    borderColor: '#333',
  },
  columns: { flexDirection: 'row', paddingTop: 8 },
  names: { flex: 1 },
  participant: { flexDirection: 'row', alignItems: 'center', height: 35, marginBottom: 9 },
  badge: {
    width: 22,
    height: 22,
    marginRight: 8,
    borderRadius: 11,
    backgroundColor: '#1f5f8b',
    alignItems: 'center',
    justifyContent: 'center',
  },
  initials: { color: '#fff', fontSize: 9, fontWeight: '700' },
  name: { flex: 1, color: '#fff', fontSize: 14, fontWeight: '600' },
  column: { width: 68, marginLeft: 6 },
  price: {
    height: 35,
    marginBottom: 9,
    borderRadius: 6,
    backgroundColor: '#403825',
    alignItems: 'center',
    justifyContent: 'center',
  },
  selected: { backgroundColor: '#ac8c47' },
  suspended: { opacity: 0.5 },
  line: { color: '#fff', fontSize: 13, fontWeight: '700' },
  oddsRow: { flexDirection: 'row' },
  odds: { color: '#fff', fontSize: 12 },
  mark: { fontSize: 10 },
  up: { color: '#01ca6e' },
  down: { color: '#ff8a80' },
  footer: { flexDirection: 'row', justifyContent: 'space-between', height: 32 },
  time: { color: '#b0b0b0', fontSize: 12 },
  more: { color: '#fff', fontSize: 12 },
})

// The list is registered while still empty; `start` fills it later through the observable array.
registerRootComponent(List)
void start()
