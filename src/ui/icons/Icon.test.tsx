import { render, screen } from '@testing-library/react'
import { Icon } from './Icon'

test('an icon takes its colour from the style, and is announced only when it has a label', () => {
  const { container } = render(<Icon name="circle-with-cross" style={[{ color: 'gold' }, { marginLeft: 4 }]} />)
  const svg = container.querySelector('svg')
  expect(svg?.querySelector('path')?.getAttribute('stroke')).toBe('gold')
  expect(svg?.getAttribute('aria-hidden')).toBe('true')
  render(<Icon name="close" accessibilityLabel="Close" />)
  expect(screen.getByRole('img', { name: 'Close' })).toBeTruthy()
})
