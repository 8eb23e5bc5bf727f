/*
 * Derives the names a token reference may carry from the keys of the theme objects, using types
 * alone.
 */
import type { brandTheme } from '@/brand/theme'
import type { componentTokens } from './componentTokens'
import type { palette } from './palette'

type Brand = typeof brandTheme

export type ImageToken = keyof Brand['images']
export type ComponentToken = keyof typeof componentTokens
/**
 * An intersection has the keys of all its parts; a union would keep the shared ones.
 */
export type ColorToken = keyof (typeof palette & Brand['color'] & Brand['controlColors'])
export type SizeToken = keyof (Brand['buttonBorders'] & Brand['fontSizes'] & Brand['logoSize'])

export type TokenName = ComponentToken | ColorToken | SizeToken | ImageToken | 'skinTitle'
