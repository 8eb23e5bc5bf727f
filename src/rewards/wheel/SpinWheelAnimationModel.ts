import { makeObservable, observable, runInAction } from 'mobx'
import { Animated, Platform } from 'react-native'
import type { SpinWheel, WheelReward } from '@/net/replies/rewards'
import { spinWheelStore } from './spinWheelStore'
import { finalAngle, highlightDrawing, shuffledSlices, slicesDrawing } from './wheelGeometry'

/** Browsers have no native driver, and warn when it is asked for. */
export const useNativeDriver = Platform.OS !== 'web'

const spinDelay = 1000
const spinTime = 5000
const autoClose = 2000
const winnerAnimationTime = 1000
const blinkTime = 1000

interface SpinWheelViewProps {
  wheel: SpinWheel
  /** It has a slice on the wheel. */
  won: WheelReward
  /** The customer asked for less motion: the wheel jumps to its stop. */
  isStill: boolean
}

/** One turn of one wheel. Everything that moves derives from `angle`, so no frame needs the logic thread. */
export class SpinWheelAnimationModel {
  readonly rewards: readonly WheelReward[]
  readonly winner: number
  readonly angleBySegment: number
  readonly slices
  readonly highlight
  readonly angle = new Animated.Value(0)
  readonly highlightOpacity = new Animated.Value(0)
  readonly rotation = this.angle.interpolate({ inputRange: [0, 360], outputRange: ['0deg', '360deg'] })
  readonly selectorRotation
  /** After the stop the two sets of lamps take turns. Until then only the first is lit. */
  isSecondSetLit = false
  private stops: (() => void)[] = []

  constructor(private props: SpinWheelViewProps) {
    this.rewards = shuffledSlices(props.wheel)
    const count = this.rewards.length
    this.winner = this.rewards.findIndex(({ bonusCampaignId }) => bonusCampaignId === props.won.bonusCampaignId)
    this.angleBySegment = 360 / count
    this.slices = slicesDrawing(count)
    this.highlight = highlightDrawing(this.winner, count)

    // Each border that passes kicks the selector aside, and it swings back by the middle of the slice.
    const sinceBorder = Animated.modulo(Animated.subtract(this.angle, this.angleBySegment / 2), 360)
    this.selectorRotation = Animated.modulo(Animated.divide(sinceBorder, this.angleBySegment), 1).interpolate({
      inputRange: [0, 0.0001, 0.5, 1],
      outputRange: ['0deg', '-35deg', '0deg', '0deg'],
    })
    makeObservable(this, { isSecondSetLit: observable })
  }

  /** A wheel that was closed early must not close one that is opened later. */
  mount() {
    this.after(spinDelay, () => this.turn())
    return () => this.stops.splice(0).forEach((stop) => stop())
  }

  update(props: SpinWheelViewProps): void {
    this.props = props
  }

  private turn(): void {
    const toValue = finalAngle(this.winner, this.rewards.length)
    const turn = Animated.timing(this.angle, { toValue, duration: this.props.isStill ? 0 : spinTime, useNativeDriver })
    this.stops.push(turn.stop)
    turn.start(({ finished }) => finished && this.showWinner())
  }

  private showWinner(): void {
    const fade = Animated.timing(this.highlightOpacity, { toValue: 1, duration: winnerAnimationTime, useNativeDriver })
    this.stops.push(fade.stop)
    fade.start()
    if (!this.props.isStill) this.blink()
    this.after(autoClose, spinWheelStore.closeModal)
  }

  private blink(): void {
    runInAction(() => (this.isSecondSetLit = !this.isSecondSetLit))
    this.after(blinkTime, () => this.blink())
  }

  private after(delay: number, work: () => void): void {
    const timer = setTimeout(work, delay)
    this.stops.push(() => clearTimeout(timer))
  }
}
