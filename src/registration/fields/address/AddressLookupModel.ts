/*
 * Holds the state of one address search: the typed text, the options found and the address chosen.
 * Text from the search box or from a watched form field goes through its own delay into a shared
 * search. Choosing an option either opens a container, which replaces the options, or retrieves an
 * address, which is written to the registration store. The watched field is followed only after
 * mount, and dispose drops waiting searches and results.
 */
import { makeAutoObservable, reaction } from 'mobx'
import { debounce } from '@/base/debounce'
import { Resource } from '@/base/Resource'
import { registrationStore } from '@/registration/store/registrationStore'
import type { AddressOption, AddressService, ChosenAddress } from './addressServices'

export interface AddressLookupProps {
  service: AddressService
  /** A form field whose changes search too. */
  watchedField?: string
}

const typingPause = 300
const watchedFieldPause = 1000

/** Searches as the customer types, and fills the address fields from the chosen result. */
export class AddressLookupModel {
  address = ''
  /**
   * Takes the finder as its argument, so a text search and an opened container share one list and
   * one loading state.
   */
  readonly options = new Resource((find: () => Promise<AddressOption[]>) => find(), {
    isPublic: true,
    keepPrevious: true,
  })
  readonly chosen = new Resource((id: string) => this.props.service.retrieve(id), {
    isPublic: true,
    onValue: (found) => this.fill(found),
  })
  private readonly searchTyped = debounce((text: string) => this.search(text), typingPause)
  private readonly searchWatched = debounce((text: string) => this.search(text), watchedFieldPause)
  /** What a chosen address wrote into the watched field. That change must not start another search. */
  private filledValue: unknown = undefined

  constructor(private readonly props: AddressLookupProps) {
    // The props and the delayed functions are not state to observe. Binding lets a view hand over
    // methods such as onAddressChange without losing this.
    makeAutoObservable<this, 'props' | 'searchTyped' | 'searchWatched'>(
      this,
      { props: false, searchTyped: false, searchWatched: false },
      { autoBind: true },
    )
  }

  get isLoading(): boolean {
    return this.options.isLoading || this.chosen.isLoading
  }

  get hasFailed(): boolean {
    return this.options.hasFailed || this.chosen.hasFailed
  }

  /**
   * Returns the function that stops the reaction, or undefined with no field to watch. Firing at
   * once means that a field filled beforehand also searches, after the pause.
   */
  mount() {
    const { watchedField } = this.props
    if (!watchedField) return undefined
    return reaction(
      () => registrationStore.fields[watchedField],
      (value) => {
        const isWanted = value && value !== this.filledValue && !registrationStore.isEnabledManuallyEnterAddress
        if (isWanted) this.searchWatched(String(value))
      },
      { fireImmediately: true },
    )
  }

  dispose(): void {
    this.reset()
  }

  onAddressChange(text: string): void {
    this.address = text
    // Blank text clears the results at once instead of waiting for the pause.
    if (text.trim()) this.searchTyped(text)
    else this.reset()
  }

  async selectAddress({ id, isContainer }: AddressOption): Promise<void> {
    const { open } = this.props.service
    // Must come before the load, or a search still waiting would run afterwards and bring the list
    // back.
    this.cancelSearches()
    // A container is retrieved like an address when the service has no open method.
    await (isContainer && open ? this.options.load(() => open(id)) : this.chosen.load(id))
  }

  private search(text: string): void {
    this.chosen.clear()
    void this.options.load(() => this.props.service.search(text))
  }

  private cancelSearches(): void {
    this.searchTyped.cancel()
    this.searchWatched.cancel()
  }

  private reset(): void {
    this.cancelSearches()
    this.options.clear()
    this.chosen.clear()
  }

  private fill(found: ChosenAddress | undefined): void {
    if (!found) return
    // A service that gives no hiddenFields leaves the store's own in place, and one that gives no
    // text empties the search box.
    const { fields, hiddenFields = registrationStore.hiddenFields, text = '' } = found
    // Set before setFields below, because the reaction compares the new field value with it. For a
    // watched street filled with "Harbor Street", both are equal and no search starts.
    this.filledValue = fields[this.props.watchedField ?? '']
    this.address = text
    this.options.clear()
    if (fields.country) registrationStore.loadStates(String(fields.country))
    registrationStore.set({ hiddenFields })
    registrationStore.setFields(fields)
  }
}
