/*
 * Drives the date range field through its accessible buttons, as a user would, and checks which
 * ranges it reports and which text it shows. The helper `show` collects the reports as strings, so
 * a test can compare both their content and their number. The clock is fixed, which makes ranges
 * that end today predictable.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import dayjs from 'dayjs'
import { installTexts } from '@/test/installTexts'
import { PageContext } from '@/ui/binding/PageContext'
import { DateRangePicker } from './DateRangePicker'
import type { DateRange, DateRangePickerProps } from './DateRangePickerPM'

const press = (name: string | RegExp) => fireEvent.click(screen.getByRole('button', { name }))
/**
 * A pattern, because the button's name also contains the current range.
 */
const open = () => press(/Choose a period/)
const period = () => screen.getByText(/ - /).textContent
const dateRange = { fromDate: dayjs('2024-03-10'), toDate: dayjs('2024-03-12') }

function show(props: Partial<DateRangePickerProps> = {}) {
  const reported: string[] = []
  const onDateRangeChange = ({ fromDate, toDate }: DateRange) =>
    reported.push([fromDate, toDate].map((date) => date.format('YYYY-MM-DD HH:mm')).join(' to '))
  // Rendering the same tree with another context value imitates leaving the page and returning,
  // while the picker keeps its state.
  const page = (isShown: boolean) => (
    <PageContext value={isShown}>
      <DateRangePicker dateRange={dateRange} onDateRangeChange={onDateRangeChange} {...props} />
    </PageContext>
  )
  const { rerender } = render(page(true))
  return { reported, setPageShown: (isShown: boolean) => rerender(page(isShown)) }
}

beforeAll(installTexts)
// Months count from 0 here, so this is March 20, 2024, 09:30, the end expected of the lifetime
// range.
beforeEach(() => jest.useFakeTimers({ now: new Date(2024, 2, 20, 9, 30) }))
afterEach(() => jest.useRealTimers())

// In the third case, 2 lies before 8 and so becomes the new start, which 5 then completes.
test.each([
  [[4, 6], '2024-03-04 00:00 to 2024-03-06 23:59', '03/04/2024 - 03/06/2024'],
  [[4, 4], '2024-03-04 00:00 to 2024-03-04 23:59', '03/04/2024 - 03/04/2024'],
  [[8, 2, 5], '2024-03-02 00:00 to 2024-03-05 23:59', '03/02/2024 - 03/05/2024'],
])('pressing the days %j reports one range of whole days', (days, range, text) => {
  const { reported } = show()
  open()
  for (const day of days) press(`March ${day}, 2024`)
  expect(reported).toEqual([range])
  expect(period()).toBe(text)
})

// There is no `minDate` here, so "Lifetime" is absent even though its support is switched on.
// After reopening, the committed days 10 to 12 are marked again.
test('closing drops a half-made selection', () => {
  const { reported } = show({ lifetimeRangeSupport: true })
  open()
  expect(screen.queryByText('Lifetime')).toBeNull()
  press('March 4, 2024')
  press('Close')
  open()
  expect(screen.getAllByRole('button', { pressed: true }).map((day) => day.textContent)).toEqual(['10', '11', '12'])
  expect([reported, period()]).toEqual([[], '03/10/2024 - 03/12/2024'])
})

test('the lifetime range is reported on mount and on a press, but not on a return to the page', () => {
  const lifetime = '2020-01-05 00:00 to 2024-03-20 09:30'
  const { reported, setPageShown } = show({
    minDate: dayjs('2020-01-05'),
    lifetimeRangeSupport: true,
    initialLifetimeRangeSelected: true,
  })
  setPageShown(false)
  setPageShown(true)
  expect(reported).toEqual([lifetime])
  open()
  press('Lifetime')
  expect(reported).toEqual([lifetime, lifetime])
})
