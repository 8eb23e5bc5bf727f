import { journey } from './harness/journey'

journey('times show in the zone that the features fix', async (phone) => {
  await phone.launch()
  const [{ appStore }, { displayTime }] = await Promise.all([
    import('@/base/appStore'),
    import('@/ui/format/displayTime'),
  ])
  const { runInAction } = await import('mobx')
  runInAction(() => (appStore.features = { ...appStore.features, fixTimeZone: 'America/Chicago' }))
  expect(displayTime('2026-12-26T15:40:00Z').format('MM/DD h:mm A')).toBe('12/26 9:40 AM')
})
