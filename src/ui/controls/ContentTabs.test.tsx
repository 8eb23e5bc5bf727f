/*
 * Checks which tab `ContentTabs` selects and what it reports, through the rendered page. Each test
 * renders the same four entries with some of them switched off or disabled, then clicks, swipes or
 * renders again. The panel's text shows the selection, and `reported` collects the titles passed
 * to `onChangeTab`.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { Text } from 'react-native'
import { ContentTabs } from './ContentTabs'

const shown = () => screen.getByRole('tabpanel').textContent

/** Four tabs, A to D. `off` and `disabled` list titles. */
function show(first: { off?: string; disabled?: string; initialPage?: number }) {
  const reported: string[] = []
  const tabs = ({ off = '', disabled = '', initialPage }: typeof first) => (
    <ContentTabs
      initialPage={initialPage}
      onChangeTab={({ title }) => reported.push(title)}
      tabsContent={['A', 'B', 'C', 'D'].map((title) => ({
        title,
        value: <Text>Page {title}</Text>,
        enabled: !off.includes(title),
        isDisabled: disabled.includes(title),
      }))}
    />
  )
  const { rerender } = render(tabs(first))
  // `switchOff` replaces the earlier list rather than adding to it, so an entry left out of the
  // new one comes back.
  return { reported, switchOff: (off: string) => rerender(tabs({ ...first, off })) }
}

test('pages are counted among the enabled entries, and only a change by the customer is reported', () => {
  // Without A the pages are B, C, D, so page 1 is C. Clicking C changes nothing and D is disabled,
  // which leaves only B to report.
  const { reported } = show({ off: 'A', disabled: 'D', initialPage: 1 })
  expect(shown()).toBe('Page C')
  for (const name of ['C', 'D', 'B']) fireEvent.click(screen.getByRole('tab', { name }))
  expect([shown(), reported]).toEqual(['Page B', ['B']])
})

test('the selection stays on its tab while others come and go', () => {
  const { switchOff } = show({ initialPage: 2 })
  // C moves from page 2 to page 1 here but stays selected, because the selection is kept by its
  // place in the full list.
  switchOff('A')
  expect(shown()).toBe('Page C')
  switchOff('C')
  expect(shown()).toBe('Page A')
  // C is back, but the fallback to A has become the selection.
  switchOff('')
  expect(shown()).toBe('Page A')
})

test.each([
  ['left, past a disabled tab', -100, 0, ['D']],
  ['right', 100, 0, ['A']],
  ['too short', 30, 0, []],
  ['mostly down', 100, 200, []],
])('a swipe: %s', (_, dx, dy, expected) => {
  // B is selected between A and the disabled C, so a swipe to the left has to go on to D.
  const { reported } = show({ disabled: 'C', initialPage: 1 })
  const panel = screen.getByRole('tabpanel')
  const touch = (type: string, pageX: number, pageY: number) => {
    const changedTouches = [{ identifier: 0, pageX, pageY, target: panel }]
    // A lifted finger is no longer among the current touches, only among the changed ones.
    const touches = type === 'touchend' ? [] : changedTouches
    fireEvent(panel, Object.assign(new Event(type, { bubbles: true }), { touches, changedTouches }))
  }
  touch('touchstart', 200, 10)
  touch('touchmove', 200 + dx, 10 + dy)
  touch('touchend', 200 + dx, 10 + dy)
  expect(reported).toEqual(expected)
})
