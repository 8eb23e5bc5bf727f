import { Globals } from '@/base/Globals'
import { selectionController } from '@/betslip/selectionController'
import { core, type SelectionNode } from '@/core'
import { lineBesideName } from '@/core/betslip/legName'
import { setSelectionType, shortenTeamName } from '@/ui/format/texts'
import { Variables } from '@/ui/theme/Variables'

const noPrice = '-'

/** Two texts with a blank between them, where either may be missing. */
export const joined = (first = '', second = ''): string => (first && second ? `${first} ${second}` : first || second)

/**
 * A price button's model. Plain getters over the live node and no observables of its own, which keeps thousands of
 * buttons cheap.
 */
export class PriceBlockPM {
  /** A null object for a missing selection, so that views need not check. */
  readonly selection: SelectionNode

  constructor(private node: SelectionNode | undefined) {
    this.selection = node ?? core.sports.dummySelection
  }

  get isAcca(): boolean {
    return this.selection.market?.isAcca ?? false
  }

  /**
   * Nothing to bet on, so the slot stays empty. Not so for a suspended price, which shows as such, or for an unpriced
   * runner, which can be taken at the starting price.
   */
  get isEmpty(): boolean {
    const { isDisplayed, odds, isSuspended, market } = this.selection
    return !isDisplayed || (odds === noPrice && !isSuspended && !market?.isSPAvail)
  }

  get line(): string {
    return lineBesideName(this.selection)
  }

  /**
   * What a screen reader says: "Gulls -3.5 -110", "A. Reyes Passing Yards Over 249.5 -115". For voice control it ends
   * with the button's visible text, so an abbreviation shown before the price (`caption`) is added: "Over O 40.5 -110".
   */
  accessibleName(caption = '', price = this.selection.odds): string {
    const { name, market } = this.selection
    const line = name.includes(this.line) || caption.includes(this.line) ? undefined : this.line
    const subject = [market?.playerName, market?.playerPropName, name, line].filter(Boolean).join(' ')
    if (subject.endsWith(caption)) return `${subject} ${price}`
    return caption.startsWith(subject) ? `${caption} ${price}` : `${subject} ${caption} ${price}`
  }

  get getTeamName(): string {
    const { name, event } = this.selection
    const { D, Draw } = core.selectionTypes
    if (name === D || name === Draw) return setSelectionType(name)
    return event?.participants.find((team) => team.name === name)?.names.shortName || shortenTeamName(name)
  }

  get enableBiggerThanThousandFontSize(): boolean {
    // The price first: this runs at every price change, and few are that long.
    const isBig = Math.abs(Number(this.selection.odds)) > Variables.PriceBlockV2JSS.minOdds
    return isBig && Boolean(Globals.Features('events.enableBiggerThanThousandFontSize'))
  }

  onPress = (): void => {
    if (!this.selection.isSuspended) selectionController.pressPrice(this.node)
  }
}
