import { memo } from 'react'
import { StyleSheet } from 'react-native'
import { unstable_createElement as createElement } from 'react-native-web'
import { iconDrawing, type IconProps } from './iconStyle'

// The drawing stays inside its box; a clip for each of so many icons would cost the page its speed.
const base = StyleSheet.create({ icon: { flexShrink: 0, overflow: 'visible' } })

/** The browser draws vectors itself; the drawing library of the phones would only weigh on the first load. */
export const Icon = memo(function Icon(props: IconProps) {
  const { path, box, pen } = iconDrawing(props)
  const label = props.accessibilityLabel
  return createElement('svg', {
    ...box,
    style: [base.icon, props.style],
    testID: props.testID,
    ...(label === undefined ? { 'aria-hidden': true } : { role: 'img', 'aria-label': label }),
    // React Native for the web takes options, not children, as the third argument.
    // oxlint-disable-next-line react/no-children-prop
    children: <path d={path} {...pen} />,
  })
})
