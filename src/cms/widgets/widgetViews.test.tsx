/*
 * Renders two widget views with hand-made models and checks what the customer sees: a league
 * schedule without outrights, and a page title on two kinds of page.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { appStore } from '@/base/appStore'
import type { CmsWidgetModel, LeagueScheduleWidget } from '@/core'
import { LeagueScheduleWidgetView } from './sports/LeagueScheduleWidgetView'
import { TitleWidgetView } from './text/TitleWidgetView'

// The selected league has no outrights while another has one, so the empty message must not
// replace the tabs.
test('a league whose last outright has ended keeps the heading and the way to the other leagues', () => {
  const setSelected = jest.fn()
  const widget = {
    paths: ['1'],
    selected: { id: '10', name: 'Ended League', numOutrightEvents: 0 },
    competitions: [{ id: '11', name: 'Open League', numOutrightEvents: 1 }],
    props: { title: 'Futures', emptyContentMessage: 'No futures' },
    setSelected,
  }
  render(<LeagueScheduleWidgetView widget={widget as unknown as LeagueScheduleWidget} />)
  expect(screen.getByText('Futures')).toBeTruthy()
  expect(screen.getByText('No futures')).toBeTruthy()
  fireEvent.click(screen.getByRole('tab', { name: 'Open League' }))
  expect(setSelected).toHaveBeenCalledWith('11')
})

// A competition page has its own header, so a widget without a title must render nothing there.
test.each([
  ['CMS', 'Playoffs', 'Playoffs'],
  ['Competition', 'Playoffs', 'Playoffs'],
  ['Competition', '', ''],
])('on the page %s a title widget titled %j shows %j', (routeName, title, shown) => {
  // The view picks its header by the route name of the current visit, so this must be set before
  // rendering.
  runInAction(() => Object.assign(appStore.visit, { routeName }))
  const { container } = render(<TitleWidgetView widget={{ props: { title } } as CmsWidgetModel<'title'>} />)
  expect(container.textContent).toBe(shown)
})
