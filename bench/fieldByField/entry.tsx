// What the home list is measured against: a plain FlatList whose nodes are observable field by field, fed by the same
// stream. Written as one would without thinking of speed, but with nothing that slows it on purpose.
import { registerRootComponent } from 'expo'
import { makeAutoObservable, observable, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { FlatList, StyleSheet, Text, View } from 'react-native'
import type { EventRecord, MarketRecord, SelectionRecord } from '../../src/core/wire'

class Selection {
  id: number
  name: string
  type: string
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
    makeAutoObservable(this)
  }

  get suspended() {
    return this.price < 0
  }

  get odds() {
    const profit = Math.abs(this.price) / 1000 - 1
    if (profit <= 0) return '-'
    return profit >= 1 ? `+${Math.floor(profit * 100)}` : String(Math.floor(-100 / profit))
  }

  move(price: number) {
    this.previousPrice = this.price
    this.priceChanged = true
    this.priceChangedUp = price > this.price
    this.price = price
  }
}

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
    this.line = record.line ?? undefined
    this.isMostBalanced = record.isMostBalanced ?? false
    this.selections = (record.selections ?? []).map((selection) => new Selection(selection))
    makeAutoObservable(this)
  }
}

class Event {
  id: number
  name: string
  eventTime: number
  displayed = true
  suspended: boolean
  state: string
  participants: { name: string }[]
  markets: Market[]

  constructor(record: EventRecord) {
    this.id = record.id
    this.name = record.name ?? ''
    this.eventTime = record.eventTime ?? 0
    this.suspended = record.suspended ?? false
    this.state = record.state ?? 'OPEN'
    this.participants = record.participants ?? []
    this.markets = (record.markets ?? []).map((market) => new Market(market))
    makeAutoObservable(this)
  }
}

const events = observable<Event>([])
const selections = new Map<number, Selection>()

const Price = observer(({ selection }: { selection: Selection }) => (
  <View style={[styles.price, selection.suspended && styles.suspended]}>
    <Text style={[styles.odds, selection.priceChanged && (selection.priceChangedUp ? styles.up : styles.down)]}>
      {selection.odds}
    </Text>
  </View>
))

const Row = observer(({ event }: { event: Event }) => (
  <View style={styles.row}>
    <View style={styles.names}>
      {event.participants.map(({ name }) => (
        <Text key={name} style={styles.name}>
          {name}
        </Text>
      ))}
      <Text style={styles.time}>{new Date(event.eventTime).toLocaleString()}</Text>
    </View>
    {event.markets.slice(0, 3).map((market) => (
      <View key={market.id} style={styles.column}>
        {market.selections.slice(0, 2).map((selection) => (
          <Price key={selection.id} selection={selection} />
        ))}
      </View>
    ))}
  </View>
))

const List = observer(() => (
  <FlatList
    style={styles.list}
    data={events.slice()}
    keyExtractor={(event) => String(event.id)}
    renderItem={({ item }) => <Row event={item} />}
  />
))

async function start() {
  const pages = [0, 500].map(async (from) => {
    const body = JSON.stringify({ slice: { from, to: from + 500 }, sort: 'eventTime' })
    const reply = await fetch('/core/events', { method: 'POST', headers: { 'content-type': 'application/json' }, body })
    return ((await reply.json()) as { events: EventRecord[] }).events
  })
  const records = (await Promise.all(pages)).flat()
  runInAction(() => events.replace(records.map((record) => new Event(record))))
  for (const event of events)
    for (const market of event.markets)
      for (const selection of market.selections) selections.set(selection.id, selection)

  const socket = new WebSocket(`ws://${location.host}/sportsbook-streaming-ws`)
  socket.onopen = () => {
    for (const from of [0, 500])
      socket.send(JSON.stringify(['s', ...records.slice(from, from + 500).map(({ id }) => [id, 2])]))
  }
  socket.onmessage = ({ data }) => {
    const [, code, ...rest] = JSON.parse(String(data)) as [number, string, ...number[]]
    if (code !== 'p') return
    runInAction(() => {
      for (let at = 0; at < rest.length; at += 2) selections.get(rest[at]!)?.move(rest[at + 1]!)
    })
  }
}

const styles = StyleSheet.create({
  list: { height: '100%', backgroundColor: '#000' },
  row: { flexDirection: 'row', padding: 8, marginBottom: 8, backgroundColor: '#191919', height: 100 },
  names: { flex: 1 },
  name: { color: '#fff', fontSize: 14 },
  time: { color: '#b0b0b0', fontSize: 12 },
  column: { width: 70, gap: 9, marginLeft: 6 },
  price: { height: 35, borderRadius: 6, backgroundColor: '#403825', alignItems: 'center', justifyContent: 'center' },
  suspended: { opacity: 0.5 },
  odds: { color: '#fff', fontSize: 14 },
  up: { color: '#01ca6e' },
  down: { color: '#ff8a80' },
})

registerRootComponent(List)
void start()
