/*
 * Puts three address services behind one interface, so that the lookup model need not know which
 * it uses. Each turns a text into options and an option's id into form fields, and two of them can
 * also open an option that groups several addresses. Replies are mapped here to the form's own
 * field names, with missing parts turned into empty strings.
 */
import { Globals } from '@/base/Globals'
import type { FoundAddress } from '@/net/replies/registration'
import { registrationApi } from '@/net/requests/registration'
import type { FormValues, noHiddenFields } from '@/registration/store/registrationStore'

const { Features } = Globals

/**
 * The id has meaning only to the service that gave it, and goes back to that service's open or
 * retrieve.
 */
export interface AddressOption {
  id: string
  text: string
  /** A group of addresses, such as the flats of one building. */
  isContainer?: boolean
}

export interface ChosenAddress {
  fields: FormValues
  hiddenFields?: typeof noHiddenFields
  /** What the search box shows afterwards. */
  text?: string
}

/** One outside address service. */
export interface AddressService {
  search(text: string): Promise<AddressOption[]>
  open?(containerId: string): Promise<AddressOption[]>
  retrieve(id: string): Promise<ChosenAddress | undefined>
}

/**
 * Any type other than Address counts as a container, so a street or a postcode group is opened
 * rather than retrieved.
 */
const toOption = ({ Id, Type, Text, Description }: FoundAddress): AddressOption => ({
  id: Id,
  text: Description ? `${Text} ${Description}` : Text,
  isContainer: Type !== 'Address',
})

export const googlePlaces: AddressService = {
  async search(input) {
    const { predictions } = await registrationApi.getGooglePlacesPredictions({ input, key: Features('google.apiKey') })
    return predictions.map(({ place_id, description }) => ({ id: place_id, text: description }))
  },
  async retrieve(id) {
    const { result } = await registrationApi.getGooglePlacesAddressData({
      place_id: id,
      key: Features('google.apiKey'),
    })
    // Compares only the first type of a component, so types of locality and political match
    // "locality". The last match wins, and a part that is not there gives an empty string.
    const part = (type: string) =>
      result.address_components.findLast(({ types }) => types[0] === type)?.short_name ?? ''
    return {
      text: result.formatted_address,
      fields: {
        houseNumber: part('street_number'),
        street: part('route'),
        city: part('locality'),
        state: part('administrative_area_level_1'),
        postCode: part('postal_code'),
      },
    }
  },
}

/**
 * Serves both steps: a Text query searches, and a Container query lists what is inside an earlier
 * result.
 */
async function captureFind(query: Record<string, string>) {
  const { Items } = await registrationApi.autocompleteAddress({
    ...query,
    Key: Features('registration.AutoCompleteKey'),
  })
  return Items.map(toOption)
}

export const addressCapture: AddressService = {
  search: (Text) => captureFind({ Text, Countries: 'gb' }),
  open: (Container) => captureFind({ Container }),
  async retrieve(Id) {
    const [found] = (await registrationApi.decodeAddress({ Id, Key: Features('registration.AutoCompleteKey') })).Items
    // An empty reply gives undefined, which the model takes as nothing to fill in, so the form
    // stays as it was.
    if (!found) return undefined
    const { Line1 = '', Line2 = '', City = '', PostalCode = '' } = found
    return { fields: { houseNumber: Line1, street: Line2, city: City, postCode: PostalCode } }
  },
}

/** The last whole word that is a province's code. "ON" inside "MONCTON" is none. */
function provinceOf({ text }: AddressOption): string | undefined {
  const provinces = Features('registration.listOfStates.CA.states').map(({ value }) => value)
  // "2 MAIN ST, MONCTON, NB" splits into 2, MAIN, ST, MONCTON and NB, and the last match is NB.
  // The comparison is case-sensitive, and a text with no code gives undefined.
  return text.split(/[\s,]+/).findLast((word) => provinces.includes(word))
}

/** Canadian addresses. Ontario is a market of its own: a brand takes either only its addresses or all the others. */
export const gbgLookup: AddressService = {
  async search(text) {
    const wantsOntario = Boolean(Features('registration.validateOntarioPostCode'))
    const { Items } = await registrationApi.fetchAdressGBG(text)
    // Keeps an option when both sides agree: with the switch on, only ON passes; with it off,
    // everything else does, including options that name no province.
    return Items.map(toOption).filter((option) => (provinceOf(option) === 'ON') === wantsOntario)
  },
  open: async (id) => (await registrationApi.fetchAdressGBGbyContainer(id)).Items.map(toOption),
  async retrieve(id) {
    const [found] = (await registrationApi.retrieveAddressGBG(id)).Items
    if (!found) return undefined
    const { Line1 = '', City = '', PostalCode = '', CountryIso2 = '', Province = '' } = found
    const { BuildingName = '', BuildingNumber = '', Street = '', SubBuilding = '' } = found
    // The whole first line goes into houseNumber, while the building's separate parts travel as
    // hiddenFields. The country makes the model load that country's states before the fields are
    // set.
    return {
      fields: { houseNumber: Line1, city: City, postCode: PostalCode, country: CountryIso2, state: Province },
      hiddenFields: {
        buildingName: BuildingName,
        buildingNumber: BuildingNumber,
        streetName: Street,
        subBuilding: SubBuilding,
      },
    }
  },
}
