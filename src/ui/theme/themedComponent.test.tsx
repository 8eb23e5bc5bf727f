import { render, screen } from '@testing-library/react'
import { Text, View } from 'react-native'
import { Picture } from './Picture'
import { createStyle } from './resolveStyle'
import { themed } from './themedComponent'

const ThemedText = themed(Text)
const ThemedImage = themed(Picture, ['source'])

const styles = createStyle({ gold: { color: '@bc1', marginTop: 14 }, high: { marginTop: '@size20' } })

test('the later style of a list wins, whether token or literal', () => {
  render(<ThemedText style={[{ color: 'red' }, styles.gold, [false, styles.high]]}>gold</ThemedText>)
  render(<ThemedText style={[styles.gold, { color: 'rgb(1, 2, 3)' }]}>plain</ThemedText>)
  const looks = (text: string) => {
    const { color, marginTop } = getComputedStyle(screen.getByText(text))
    return [color, marginTop]
  }
  expect(looks('gold')).toEqual(['rgb(172, 140, 71)', '20px'])
  expect(looks('plain')).toEqual(['rgb(1, 2, 3)', '14px'])
})

test('a misspelt token or property does not compile', () => {
  // @ts-expect-error
  createStyle({ fine: { color: '@bc1' }, gold: { color: '@bc11' } })
  // @ts-expect-error
  createStyle({ gold: { margin: 1, colour: '@bc1' } })
  // The annotation widens the type to `string`; without it the constant would have the literal's
  // type, and a colour known only at run time would go untested.
  const serverColor: string = '#123456'
  // False at run time but typed as a boolean, so the wrong elements below are type checked and not
  // rendered.
  const isNever = !serverColor
  render(
    <>
      <ThemedText style={[styles.gold, { color: serverColor, backgroundColor: '@dark1' }]}>fine</ThemedText>
      {/* @ts-expect-error */}
      {isNever && <ThemedText style={{ color: '@bc11' }} />}
      {/* @ts-expect-error */}
      {isNever && <ThemedText style={[styles.gold, serverColor ? { color: '@golden' } : null]} />}
      {/* @ts-expect-error */}
      {isNever && <ThemedText style={{ margin: 1, colour: '@bc1' }} />}
    </>,
  )
  expect(getComputedStyle(screen.getByText('fine')).color).toBe('rgb(18, 52, 86)')
})

test('a text without a colour is white, and a nested one inherits', () => {
  render(
    <>
      <ThemedText>bare</ThemedText>
      <ThemedText style={styles.gold}>
        Call <ThemedText>nested</ThemedText>
      </ThemedText>
    </>,
  )
  expect(getComputedStyle(screen.getByText('bare')).color).toBe('rgb(255, 255, 255)')
  // A DOM may report the keyword or the parent's colour; white, the default of a text that stands
  // alone, would fail.
  expect(getComputedStyle(screen.getByText('nested')).color).toMatch(/^(inherit|rgb\(172, 140, 71\))$/)
})

test('an unknown token gives no value and warns once', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation()
  const Box = themed(View)
  const style = { backgroundColor: '@nowhere', height: 10 }
  render(<Box testID="box" style={style} />)
  // The copy is a new object, so the cache of `resolveStyle` misses and the token is looked up
  // again. The set of missing names then keeps the warning from repeating.
  render(<Box style={{ ...style }} />)
  expect(getComputedStyle(screen.getByTestId('box')).height).toBe('10px')
  expect(warn.mock.calls).toEqual([['theme: no token "nowhere"']])
})

test('an image may be a token: an SVG, or an icon tinted by its style', () => {
  const { container } = render(
    <>
      <ThemedImage source="@logo" accessibilityLabel="Velmora" />
      <ThemedImage source="@home" style={{ width: 20, height: 20, tintColor: '@bc1' }} />
    </>,
  )
  expect(screen.getByLabelText('Velmora').innerHTML).toContain('data:image/svg+xml')
  // No `tintColor` prop is given, so `Picture` takes the icon's colour from the flattened style,
  // with the token already resolved.
  expect(container.querySelector('svg path')?.getAttribute('stroke')).toBe('#ac8c47')
})
