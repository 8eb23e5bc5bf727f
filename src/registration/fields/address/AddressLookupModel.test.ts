/*
 * Tests the address lookup model with its three services against the test server's replies. They
 * cover the path from typed text to filled fields, a waiting search that must not reopen the list,
 * replies that arrive out of order, and the choice of options by province. Waiting times matter
 * here, because the model delays its searches.
 */
import { registrationStore } from '@/registration/store/registrationStore'
import { setFeatures, withRegistration } from '@/registration/test/setUp'
import { holdAnswer, settled } from '@/session/test/server'
import { AddressLookupModel } from './AddressLookupModel'
import { addressCapture, gbgLookup, googlePlaces } from './addressServices'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

const sandbox = withRegistration()
/**
 * Just longer than the model's typing pause of 300 ms, so the delayed search has started.
 */
const afterTyping = () => settled(320)

test.each([
  ['places', googlePlaces, { houseNumber: '77', street: 'Harbor Street', state: 'NJ' }],
  ['capture', addressCapture, { houseNumber: '77', street: 'Harbor Street Apt 2', postCode: '07102' }],
  ['the building lookup', gbgLookup, { houseNumber: '77', city: 'Newark', country: 'US' }],
])('%s fills the address, through its building where there is one', async (_, service, fields) => {
  const pm = new AddressLookupModel({ service })
  pm.onAddressChange('77 harbor')
  await afterTyping()
  // Takes the last option each time. A container replaces the list with its contents and the loop
  // goes on; an address clears the list, which ends it.
  while (pm.options.value) await pm.selectAddress(pm.options.value.at(-1)!)
  expect(registrationStore.fields).toMatchObject(fields)
})

test('a search that still waits when the customer chooses an address does not reopen the list', async () => {
  const pm = new AddressLookupModel({ service: addressCapture, watchedField: 'street' })
  const stop = pm.mount()
  pm.onAddressChange('77 harbor')
  await afterTyping()
  // This change starts the 1000 ms wait of the watched field. The choice below falls within that
  // wait, so it has to cancel the search.
  registrationStore.setFields({ street: 'Harb' })
  while (pm.options.value) await pm.selectAddress(pm.options.value.at(-1)!)
  // Outlasts the 1000 ms pause: a search that was not cancelled would have filled the list by now.
  await settled(1100)
  expect(pm.options.value).toBeUndefined()
  stop?.()
})

test('a late reply to an earlier search is dropped', async () => {
  const pm = new AddressLookupModel({ service: addressCapture })
  const release = holdAnswer('Capture')
  pm.onAddressChange('river')
  await new Promise((resolve) => setTimeout(resolve, 320))
  pm.onAddressChange('orchard')
  await new Promise((resolve) => setTimeout(resolve, 320))
  // The held reply for "river" arrives after the search for "orchard" has begun, and must not
  // replace its options.
  await release()
  expect(pm.options.value?.map(({ text }) => text)).toEqual([expect.stringContaining('Orchard')])
})

test.each([
  [true, ['1 King St, Toronto, ON']],
  [false, ['2 MAIN ST, MONCTON, NB']],
])('with the Ontario switch %s the province decides', async (validateOntarioPostCode, texts) => {
  setFeatures({ registration: { validateOntarioPostCode } })
  // MONCTON ends in the letters ON, so a plain search for that text would wrongly count the second
  // address as Ontario.
  const Items = ['1 King St, Toronto, ON', '2 MAIN ST, MONCTON, NB'].map((Text) => ({
    Id: Text,
    Type: 'Address',
    Text,
  }))
  sandbox().world.forced.add({ request: 'autocompleteAddress', times: 1, reply: { Items } })
  expect((await gbgLookup.search('st')).map(({ text }) => text)).toEqual(texts)
})
