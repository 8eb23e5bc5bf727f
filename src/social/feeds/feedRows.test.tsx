import { render, screen, waitFor } from '@testing-library/react'
import { appStore } from '@/base/appStore'
import { social } from '@/core/social/social'
import { SocialProfile } from '@/core/social/SocialProfile'
import { installTexts } from '@/test/installTexts'
import { feedRows } from './feedRows'

jest.mock('@/core/social/social')

test('a mini footer follows every 50th entry', async () => {
  await installTexts()
  appStore.features = { footer: { links: { miniMainLinks: [{ text: 'footer.about_us', route: '/aboutus' }] } } }
  const entries = Array.from({ length: 120 }, (_, id) => ({ profile: new SocialProfile(String(id)) }))
  jest.mocked(social.getFeeds).mockResolvedValue([{ id: '1', name: 'Latest' }])
  jest.mocked(social.getFeedPage).mockResolvedValue({ entries, more: false })

  // The first row is the filter, which starts the load.
  render(<>{feedRows('feeds')[0]!.draw()}</>)
  await waitFor(() => expect(feedRows('feeds').length).toBeGreaterThan(120))
  const rows = feedRows('feeds').slice(1)
  expect(rows.flatMap(({ key }, place) => (key.includes('footer') ? [place] : []))).toEqual([50, 101])

  render(<>{rows[50]!.draw()}</>)
  expect(screen.queryByRole('link', { name: 'ABOUT US' })).not.toBeNull()
})
