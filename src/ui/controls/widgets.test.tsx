/*
 * Tests a checkbox, a collapsible panel, tabs, a carousel and a calendar through what the customer
 * and a screen reader meet: roles, names and ARIA attributes. Most tests press real elements and
 * then check both what the caller was told and what is on the screen. Where a widget leaves its
 * state to the caller, the test either holds it still or keeps it in a small component.
 */
import { act, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import type { Dayjs } from 'dayjs'
import { createRef, useState } from 'react'
import { Text } from 'react-native'
import { Carousel } from '@/ui/layout/Carousel'
import { CollapsiblePanel } from '@/ui/layout/CollapsiblePanel'
import { CheckboxWithLabel } from './CheckboxWithLabel'
import { Calendar, type DayKind } from './fields/Calendar'
import { Tab, Tabs, type TabsHandle } from './Tabs'

// Disabled controls are pressed too, to see that nothing happens.
const user = userEvent.setup({ pointerEventsCheck: 0 })

test('a checkbox is fully controlled by its caller', async () => {
  const onPress = jest.fn()
  render(<CheckboxWithLabel check={false} label="Remember me" onPress={onPress} />)
  const box = screen.getByRole('checkbox', { name: 'Remember me' })
  await user.click(box)
  // One call with no arguments: the press event is not passed on. The box stays unchecked because
  // the caller did not change `check`.
  expect(onPress.mock.calls).toEqual([[]])
  expect(box.getAttribute('aria-checked')).toBe('false')
})

test('a panel renders its body only while open, and remounts it each time', async () => {
  const renderBody = jest.fn(() => <Text>body</Text>)
  const panel = (initiallyActive?: boolean) => (
    <CollapsiblePanel
      initiallyActive={initiallyActive}
      renderHeader={(isActive) => <Text>{isActive ? 'open' : 'closed'}</Text>}
      renderBody={renderBody}
    />
  )
  const { unmount } = render(panel())
  expect(renderBody).not.toHaveBeenCalled()
  await user.click(screen.getByRole('button', { name: 'closed' }))
  expect(screen.getByText('body')).toBeTruthy()
  await user.click(screen.getByRole('button', { name: 'open' }))
  expect(screen.queryByText('body')).toBeNull()
  // The first panel has to go, as `initiallyActive` is to be seen on a panel that starts open,
  // with no other body on the screen.
  unmount()

  render(panel(true))
  expect(screen.getByText('body')).toBeTruthy()
})

test("tabs report the customer's selections, not programmatic ones", async () => {
  const onChangeTab = jest.fn()
  const strip = createRef<TabsHandle>()
  render(
    <Tabs ref={strip} onChangeTab={onChangeTab}>
      <Tab heading="Active">active bonuses</Tab>
      {false}
      <Tab heading="Closed" disabled>
        closed bonuses
      </Tab>
      <Tab heading="Available">available bonuses</Tab>
    </Tabs>,
  )
  // Pages are counted without the `false` child but with the disabled tab: Active is 0, Closed 1
  // and Available 2.
  act(() => strip.current?.goToPage(2))
  expect(screen.getByText('available bonuses')).toBeTruthy()
  expect(onChangeTab).not.toHaveBeenCalled()

  await user.click(screen.getByRole('tab', { name: 'Closed' }))
  await user.click(screen.getByRole('tab', { name: 'Active' }))
  // The press on the disabled tab reported nothing and moved nothing, so the only call comes from
  // page 2. That page was reached by `goToPage`, which shows that `from` follows programmatic
  // moves too.
  expect(onChangeTab.mock.calls).toEqual([[{ i: 0, from: 2 }]])
  expect(strip.current?.currentPage).toBe(0)
})

test("an infinite carousel's duplicated pages are hidden from keyboards and screen readers", async () => {
  const { container } = await act(async () =>
    render(
      <Carousel infinite>
        <Text>first</Text>
        <Text>last</Text>
      </Carousel>,
    ),
  )
  // In document order, a copy of the last page stands before the real pages and a copy of the
  // first one after them. `inert` keeps the focus out, which `aria-hidden` alone would not.
  const copies = [...container.querySelectorAll('[aria-hidden=true]')]
  expect(copies.map((copy) => [copy.textContent, copy.hasAttribute('inert')])).toEqual([
    ['last', true],
    ['first', true],
  ])
})

test('a calendar returns a range from the start of its first day to the end of its last', async () => {
  const told: string[] = []
  function Range() {
    const [range, setRange] = useState<{ from?: Dayjs; to?: Dayjs }>({})
    const change = (date: Dayjs, kind: DayKind) => {
      told.push(`${kind} ${date.format('MM/DD HH:mm')}`)
      // A new start drops the old end; only an end date is added to the range that is there.
      setRange(kind === 'END_DATE' ? { ...range, to: date } : { from: date })
    }
    return (
      <Calendar
        allowRangeSelection
        selectedStartDate={range.from}
        selectedEndDate={range.to}
        minDate="2026-12-02"
        maxDate={new Date(2026, 11, 26, 10)}
        onDateChange={change}
      />
    )
  }
  render(<Range />)
  const press = (name: string) => user.click(screen.getByRole('button', { name }))
  await press('December 1, 2026')
  await press('December 20, 2026')
  await press('December 10, 2026') // before the start: a new start
  await press('December 26, 2026')
  await press('December 27, 2026')
  // Five presses give three reports. December 1 is before the minimum and December 27 after the
  // maximum, so both are ignored. December 26 is still allowed and ends at 23:59, although the
  // maximum is at 10:00 that day.
  expect(told).toEqual(['START_DATE 12/20 00:00', 'START_DATE 12/10 00:00', 'END_DATE 12/26 23:59'])
  // December 15 was never pressed itself; it is marked because it lies between the 10th and the
  // 26th.
  expect(screen.getByRole('button', { name: 'December 15, 2026' }).getAttribute('aria-pressed')).toBe('true')
})

test('a year far back is a few presses away', async () => {
  // With no date selected, the calendar opens at the month of `maxDate`. Its title leads to the
  // years, a year to its months, and a month back to the days.
  render(<Calendar maxDate="2005-12-31" onDateChange={() => {}} />)
  const press = (name: string) => user.click(screen.getByRole('button', { name }))
  await press('December 2005')
  await press('Earlier')
  await press('1987')
  await press('Mar')
  expect(screen.getByRole('button', { name: 'March 9, 1987' })).toBeTruthy()
})
