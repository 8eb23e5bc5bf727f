import { act, render, screen } from '@testing-library/react'
import { makeAutoObservable, runInAction } from 'mobx'
import { StrictMode } from 'react'
import { Text } from 'react-native'
import { appStore } from '@/base/appStore'
import { PageContext } from './PageContext'
import { emptyStyles, presenter } from './presenter'

interface Props {
  name: string
}

let calls: string[] = []
const newCalls = () => calls.splice(0)

class RecordingModel {
  constructor(public props: Props) {}
  fetch() {
    calls.push('fetch')
  }
  mount() {
    calls.push('mount')
    return () => void calls.push('unmount')
  }
  update(props: Props) {
    calls.push(`update ${props.name}`)
  }
  dispose() {
    calls.push('dispose')
  }
}

const Bound = presenter(RecordingModel, ({ pm, name }) => (
  <Text>
    {name} by {pm.props.name}
  </Text>
))

const onPage = (shown: boolean, name = 'A') => (
  <PageContext value={shown}>
    <Bound name={name} />
  </PageContext>
)
const navigate = () => runInAction(() => void (appStore.navigationCounter += 1))

beforeEach(() => {
  calls = []
})

test('a model starts once, is updated on every parent render and is disposed with its view', () => {
  const { rerender, unmount } = render(<Bound name="A" />)
  expect(newCalls()).toEqual(['fetch', 'mount', 'update A'])

  rerender(<Bound name="A" />)
  rerender(<Bound name="B" />)
  expect(newCalls()).toEqual(['update A', 'update B'])
  expect(screen.getByText('B by A')).toBeTruthy()

  unmount()
  expect(newCalls()).toEqual(['unmount', 'dispose'])
})

test('leaving a page stops its model, and returning restarts the same one', () => {
  const { rerender } = render(onPage(true))
  newCalls()

  act(navigate)
  expect(newCalls()).toEqual([])
  rerender(onPage(false))
  expect(newCalls()).toEqual(['unmount', 'dispose', 'update A'])
  rerender(onPage(false))
  expect(newCalls()).toEqual(['update A'])

  // Going back changes no counter.
  rerender(onPage(true))
  expect(newCalls()).toEqual(['fetch', 'mount', 'update A'])
  rerender(onPage(false))
  expect(newCalls()).toEqual(['unmount', 'dispose', 'update A'])
})

test('a model outside the pages restarts after a navigation', () => {
  const { rerender } = render(<Bound name="menu" />)
  newCalls()
  act(navigate)
  rerender(<Bound name="menu" />)
  expect(newCalls()).toEqual(['unmount', 'dispose', 'fetch', 'mount', 'update menu'])
})

test('in strict mode the model that the view shows is the one that runs', () => {
  const running = new Set<object>()
  class Model {
    fetch() {
      running.add(this)
    }
    dispose() {
      running.delete(this)
    }
  }
  let shown: Model | undefined
  const View = presenter(Model, ({ pm }) => {
    shown = pm
    return null
  })
  const { unmount } = render(<View />, { wrapper: StrictMode })
  expect([...running]).toEqual([shown])
  unmount()
  expect(running.size).toBe(0)
})

test('a model change re-renders the view, and nothing above it', () => {
  class Counter {
    count = 0
    constructor() {
      makeAutoObservable(this)
    }
    add() {
      this.count += 1
    }
  }
  let counter: Counter | undefined
  let parentRenders = 0
  const View = presenter(Counter, ({ pm }) => {
    counter = pm
    return <Text>count {pm.count}</Text>
  })
  function Parent() {
    parentRenders += 1
    return <View />
  }
  render(<Parent />)
  act(() => counter?.add())
  expect(screen.getByText('count 1')).toBeTruthy()
  expect(parentRenders).toBe(1)
})

test("a caller's pm and styles never reach the view", () => {
  const seen: unknown[] = []
  const record = ({ pm, styles }: { pm: unknown; styles: unknown }) => {
    seen.push([pm, styles])
    return null
  }
  const strange = { pm: 'mine', styles: 'mine' }
  const Plain = presenter(undefined, record)
  const Styled = presenter(undefined, record, emptyStyles)
  render(<Plain {...strange} />)
  render(<Styled {...strange} />)
  expect(seen).toEqual([
    [null, undefined],
    [null, {}],
  ])
})

test.each([
  ['its constructor', { constructs: false, calls: [] }],
  ['fetch', { constructs: true, calls: ['dispose'] }],
])('a model that throws in %s removes only its own view', (_, expected) => {
  jest.spyOn(console, 'error').mockImplementation()
  jest.spyOn(console, 'warn').mockImplementation()
  class Failing extends RecordingModel {
    constructor(props: Props) {
      super(props)
      if (!expected.constructs) throw new Error('no')
    }
    override fetch() {
      throw new Error('no')
    }
  }
  const View = presenter(Failing, () => <Text>content</Text>)
  render(
    <>
      <View name="A" />
      <Text>neighbour</Text>
    </>,
  )
  expect(screen.queryByText('content')).toBeNull()
  expect(screen.getByText('neighbour')).toBeTruthy()
  expect(newCalls()).toEqual(expected.calls)
})
