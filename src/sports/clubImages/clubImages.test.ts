/*
 * Checks the image lookup and the badge's initials. The lookup gets a small table of its own, so
 * the cases do not depend on which images the app holds.
 */
import { appStore } from '@/base/appStore'
import { overrideFeatures } from '@/config/features'
import { getClubImagePath } from './getClubImagePath'
import { badgeColorOf, initialsOf } from './teamInitials'

/**
 * Two separate objects: toBe compares identity, so a case shows which set the image came from.
 */
const [old, updated] = [{ uri: 'old' }, { uri: 'updated' }]
const table = {
  AMERICAN_FOOTBALL: {
    NFL: { harbor_city_gulls: old, 'st_louis_f.c.': old },
    NFL_UPDATED: { harbor_city_gulls: updated },
  },
}

afterEach(() => {
  appStore.features = undefined
})

// The "constructor" rows check that properties inherited by every object do not count as clubs or
// competitions.
test.each([
  ['Harbor City Gulls', 'NFL', {}, old],
  ['Harbor City Gulls', 'NFL Preseason', {}, old],
  ['St. Louis F.C.', 'NFL', {}, old],
  ['Harbor City Gulls', 'NFL', { events: { markets: { useUpdatedClubImages: true } } }, updated],
  ['Harbor City Gulls', 'NFL', { nfl: { helmets: false } }, undefined],
  ['Harbor City Gulls', 'Another League', {}, undefined],
  ['constructor', 'NFL', {}, undefined],
  ['Harbor City Gulls', 'constructor', {}, undefined],
  [undefined, 'NFL', {}, undefined],
])('image of %s in %s with %j', (team, competition, features, picture) => {
  // The case's features are spread last, so its own nfl entry replaces the one that turns the
  // images on.
  appStore.features = overrideFeatures({ nfl: { helmets: true }, ...features })
  expect(getClubImagePath('AMERICAN_FOOTBALL', competition, team, table)).toBe(picture)
})

// In "1. FC Örebro" the first and last words give 1 and Ö, while a single word gives its first two
// letters.
test.each([
  ['Harbor City Gulls', 'HG'],
  ['Hollowdale', 'HO'],
  ['1. FC Örebro', '1Ö'],
  ['', ''],
])('initials of "%s" are %s', (name, initials) => {
  expect(initialsOf(name)).toBe(initials)
  expect(badgeColorOf(name)).toBe(badgeColorOf(name))
})
