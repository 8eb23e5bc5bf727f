import { nameSize } from './nameSize'

test.each([
  ['Fairhaven Tides', 75, 14],
  ['Alder Creek Storm', 76, 13],
  ['Silverton Heights Boulders', 104, 12],
  ['Silverton Heights Boulders', 75, 11],
  ['Brightwater', 20, 11],
  ['Northgate Owls', 69, 13],
  ['', 75, 14],
])('"%s" on lines of %d points gets font size %d', (name, availableWidth, size) => {
  expect(nameSize(name, availableWidth)).toBe(size)
})
