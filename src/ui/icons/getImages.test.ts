import { getImages } from './getImages'

test('the code of soccer is football, and American football has its own', () => {
  expect(getImages('FOOTBALL')).toEqual(getImages('soccer'))
  expect(getImages('AMERICAN_FOOTBALL')).not.toEqual(getImages('FOOTBALL'))
})
