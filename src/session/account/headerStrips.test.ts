/*
 * Follows the banner strip from one start to the next, through its storage.
 */
import { setCustomer } from '@/core/test/setCustomer'
import { HeaderStrips } from './headerStrips'

test("a customer's strips keep their place from the start until the server has told, a visitor's don't", async () => {
  // Shares only the stored names with the instance below.
  new HeaderStrips().note('banner')
  const strips = new HeaderStrips()
  await strips.read()
  const places = [strips.banner]
  setCustomer({})
  places.push(strips.banner)
  strips.release()
  expect([...places, strips.banner, strips.verify]).toEqual(['none', 'kept', 'none', 'none'])
})
