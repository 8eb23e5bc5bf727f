import { memo } from 'react'
import { StyleSheet } from 'react-native'
import { unstable_createElement as createElement } from 'react-native-web'
import { iconDrawing, type IconProps } from './iconStyle'

// The paths stay inside the box anyway, and clipping so many icons would slow the page.
const base = StyleSheet.create({ icon: { flexShrink: 0, overflow: 'visible' } })

/** Plain DOM SVG: the phones' SVG library would only add to the first load. */
export const Icon = memo(function Icon(props: IconProps) {
  const { path, box, pen } = iconDrawing(props)
  const label = props.accessibilityLabel
  return createElement('svg', {
    ...box,
    style: [base.icon, props.style],
    testID: props.testID,
    ...(label === undefined ? { 'aria-hidden': true } : { role: 'img', 'aria-label': label }),
    // react-native-web takes options, not children, as the third argument.
    // oxlint-disable-next-line react/no-children-prop
    children: <path d={path} {...pen} />,
  })
})
