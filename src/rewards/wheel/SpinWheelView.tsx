import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native'
import { Globals } from '@/base/Globals'
import type { WheelReward } from '@/net/replies/rewards'
import { columnOf } from '@/platform/column'
import { presenter } from '@/ui/binding/presenter'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedText } from '@/ui/theme/themed'
import { SpinWheelAnimationModel } from './SpinWheelAnimationModel'
import { rimDrawing } from './wheelGeometry'
import { kindOf } from './wheelRewards'

const square = (edge: number) => ({ width: edge, height: edge })

/** The wheel, wider than the screen. All its measures are shares of its diameter, `size`. */
export const SpinWheelView = presenter(SpinWheelAnimationModel, function SpinWheelView({ pm }) {
  const size = 1.5 * columnOf(useWindowDimensions().width) - 20
  const selector = { width: size / 10, height: (size / 10) * (100 / 96) }
  return (
    // The result line on the receipt says in words what the wheel shows.
    <View aria-hidden style={[layout.wheel, square(size)]}>
      <ThemedImage source={rimDrawing()} style={[layout.layer, square(size)]} />
      <Animated.View style={[StyleSheet.absoluteFill, { transform: [{ rotate: pm.rotation }] }]}>
        <ThemedImage source={pm.slices} style={square(size)} />
        <Animated.View style={[layout.layer, { opacity: pm.highlightOpacity }]}>
          <ThemedImage source={pm.highlight} style={square(size)} />
        </Animated.View>
        {pm.rewards.map((reward, index) => (
          <Spoke key={index} angle={index * pm.angleBySegment}>
            <SliceLabel reward={reward} size={size} />
          </Spoke>
        ))}
        <Lamps pm={pm} size={size} />
      </Animated.View>
      <ThemedImage source="@spinwheel_center_button" style={square(size / 6)} />
      <Animated.View
        style={[layout.layer, { top: -selector.height * 0.3, transform: [{ rotate: pm.selectorRotation }] }]}
      >
        <ThemedImage source="@spinwheel_selector" style={selector} />
      </Animated.View>
    </View>
  )
})

/** Lays its content out from the top of the wheel downwards, then turns it about the centre. */
function Spoke({ angle, children }: { angle: number; children: ReactNode }) {
  return (
    <View style={[StyleSheet.absoluteFill, layout.spoke, { transform: [{ rotate: `${angle}deg` }] }]}>{children}</View>
  )
}

function SliceLabel({ reward, size }: { reward: WheelReward; size: number }) {
  const kind = kindOf(reward)
  if (!kind) return null
  const fontSize = 0.03 * size
  const wordSize = fontSize * (reward.rewardType === 'INSURANCE' ? 0.7 : 0.8)
  return (
    <>
      <ThemedImage source={kind.icon} style={[square(size / 15), { marginTop: 0.065 * size }]} />
      <ThemedText style={[styles.figure, { fontSize: 2 * fontSize, lineHeight: 2.3 * fontSize }]}>
        {kind.figure(reward.rewardValue)}
      </ThemedText>
      {kind.words.map((word) => (
        <ThemedText key={word} style={[styles.word, { fontSize: wordSize, lineHeight: fontSize }]}>
          {Globals.translate(`spinWheel.reward.${word}`)}
        </ThemedText>
      ))}
    </>
  )
}

/** One every half slice; every other one is lit. */
const Lamps = observer(function Lamps({ pm, size }: { pm: SpinWheelAnimationModel; size: number }) {
  return Array.from({ length: 2 * pm.rewards.length }, (_, index) => (
    <Spoke key={index} angle={((index - 1) * pm.angleBySegment) / 2}>
      <ThemedImage
        source={(index % 2 === 1) === pm.isSecondSetLit ? '@spinwheel_oval_blur' : '@spinwheel_oval'}
        style={[square(size / 32), { marginTop: size / 100 }]}
      />
    </Spoke>
  ))
})

const layout = StyleSheet.create({
  wheel: { alignItems: 'center', justifyContent: 'center' },
  layer: { position: 'absolute' },
  spoke: { alignItems: 'center' },
})

const styles = createStyle({
  figure: { fontWeight: '900', color: '@light0' },
  word: { fontWeight: '900', color: '#cfe3ff' },
})
