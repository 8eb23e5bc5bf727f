/*
 * Answers address searches from a small fixed list, in the reply formats of two lookup services.
 * Both work in two steps: a search returns ids, and a second request turns an id into the
 * address's parts. They share the list and the word search, so an id means the same address in
 * both. Only the first groups the apartments of a building, which adds a step in between to open
 * the group.
 */
import { text } from '@sandbox/http/parameters'
import { service, type Service } from '@sandbox/http/service'

/** One list for every country, so that a found address can be registered with. */
const addresses = [
  ['1840', 'Riverside Drive', '', 'Little Rock', 'AR', '72202'],
  ['212', 'Riverfront Lane', '', 'North Little Rock', 'AR', '72114'],
  ['77', 'Harbor Street', 'Apt 1', 'Newark', 'NJ', '07102'],
  ['77', 'Harbor Street', 'Apt 2', 'Newark', 'NJ', '07102'],
  ['905', 'Orchard Road', '', 'Fayetteville', 'AR', '72701'],
  ['48', 'Mill Lane', '', 'Toronto', 'ON', 'M5H 1A1'],
].map(([number = '', street = '', unit = '', city = '', state = '', postcode = ''], index) => ({
  id: `address-${index}`,
  building: `${number} ${street}`,
  line: `${number} ${street} ${unit}`.trim(),
  town: `${city}, ${state}, ${postcode}`,
  number,
  street,
  unit,
  city,
  state,
  postcode,
}))

type Address = (typeof addresses)[number]

/**
 * Every word of the input must occur somewhere in the address, in any order and also inside a
 * word: "river, ar" finds Riverside Drive and Riverfront Lane. Empty input splits into one empty
 * word, which matches the whole list.
 */
const search = (input: string) =>
  addresses.filter(({ line, town }) =>
    input
      .toLowerCase()
      .split(/[\s,]+/)
      .every((word) => `${line} ${town}`.toLowerCase().includes(word)),
  )

const asItem = ({ id, line, town }: Address) => ({ Id: id, Type: 'Address', Text: line, Description: town })

/** The units of one building come as a container. */
function find({ Text, Container }: { Text: string; Container: string }) {
  // The container is the building's text that an earlier search returned as its Id, and it must
  // match exactly. "77 Harbor Street" lists Apt 1 and Apt 2, now as plain addresses.
  if (Container) return { Items: addresses.filter(({ building }) => building === Container).map(asItem) }
  const items = search(Text).map((address) =>
    address.unit
      ? { ...asItem(address), Id: address.building, Type: 'Container', Text: address.building }
      : asItem(address),
  )
  // Both apartments of a building became containers with the same Id, and the map keeps one entry
  // for each Id. A search for "harbor" thus returns a single item.
  return { Items: [...new Map(items.map((item) => [item.Id, item])).values()] }
}

/**
 * An unknown id gives an empty list, not an error. The number stands alone in Line1, so address-2
 * has "77" there and "Harbor Street Apt 1" in Line2. The country follows from the state, which
 * works because ON is the list's only one outside the US.
 */
const retrieve = (id: string) => ({
  Items: addresses
    .filter((address) => address.id === id)
    .map(({ number, street, unit, city, state, postcode }) => ({
      Line1: number,
      Line2: `${street} ${unit}`.trim(),
      City: city,
      Province: state,
      PostalCode: postcode,
      CountryIso2: state === 'ON' ? 'CA' : 'US',
      BuildingName: '',
      BuildingNumber: number,
      Street: street,
      SubBuilding: unit,
    })),
})

/**
 * An unknown id gives the same shape with empty contents, so a client can read it without a
 * special case.
 */
function placeOf(id: string) {
  const address = addresses.find((each) => each.id === id)
  if (!address) return { formatted_address: '', address_components: [] }
  const { number, street, city, state, postcode } = address
  // The keys become the component types of the reply. The unit is not among them and shows only in
  // the formatted address.
  const parts = {
    street_number: number,
    route: street,
    locality: city,
    administrative_area_level_1: state,
    postal_code: postcode,
  }
  return {
    formatted_address: `${address.line}, ${address.town}`,
    address_components: Object.entries(parts).map(([type, name]) => ({ types: [type], short_name: name })),
  }
}

const capture = 'root/Capture/Interactive'

/** Stand-ins for the postal address services. */
export const addressServices: readonly Service[] = [
  ...([`POST ${capture}/Find/v1.1/json3.ws`, `GET ${capture}/Find/v1.10/json3.ws`] as const).map((at) =>
    service({
      name: 'autocompleteAddress',
      at,
      session: 'none',
      reads: { Text: text, Container: text },
      answer: ({ params }) => find(params),
    }),
  ),
  ...([`POST ${capture}/Retrieve/v1.00/json3.ws`, `GET ${capture}/Retrieve/v1.20/json3.ws`] as const).map((at) =>
    service({
      name: 'decodeAddress',
      at,
      session: 'none',
      reads: { Id: text },
      answer: ({ params }) => retrieve(params.Id),
    }),
  ),
  service({
    name: 'getGooglePlacesPredictions',
    at: 'GET root/maps/api/place/autocomplete/json',
    session: 'none',
    reads: { input: text },
    // Here each apartment is its own prediction, since this reply has no containers.
    answer: ({ params }) => ({
      predictions: search(params.input).map(({ id, line, town }) => ({
        place_id: id,
        description: `${line}, ${town}`,
      })),
    }),
  }),
  service({
    name: 'getGooglePlacesAddressData',
    at: 'GET root/maps/api/place/details/json',
    session: 'none',
    reads: { place_id: text },
    answer: ({ params }) => ({ result: placeOf(params.place_id) }),
  }),
]
