import { core, type QuickLinksWidget, type SportsWidget } from '@/core'
import { match, settle, soccer, startCore, type Replies } from '@/core/test/fakeBackend'

test('widgets report a failed sports tree, and show their content once it loads', async () => {
  jest.spyOn(console, 'warn').mockImplementation()
  const replies: Replies = {
    tree: undefined,
    events: { events: [match()] },
    'cms/page': {
      rows: [
        [{ type: 'sports', props: { sports: ['SOCCER'] } }],
        [{ type: 'quickLinks', props: { links: [[{ nodeId: 10001 }]] } }],
      ],
    },
  }
  await startCore(replies)
  const page = await core.cms.getPage('/sports/soccer')
  const widgets = page.mainLayout.rows.flatMap((row) => row.widgets)
  const [games, links] = widgets as [SportsWidget, QuickLinksWidget]
  await Promise.all(widgets.map((widget) => widget.initialize()))
  expect(widgets.map(({ failed }) => failed)).toEqual([true, true])

  replies.tree = soccer
  await settle(6000)
  expect(widgets.map(({ failed }) => failed)).toEqual([false, false])
  expect([games.events.length, links.rows[0]?.length]).toEqual([1, 1])
})
