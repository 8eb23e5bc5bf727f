import { createElement, type ComponentType, type ReactNode } from 'react'

/** One row of a list. Whatever makes rows says what stands there; the list knows no widget and no event. */
export interface ListRow {
  key: string
  /** Rows of one kind hand their place on the screen to each other. */
  kind: string
  /** Where it is known before the row is drawn. */
  height?: number | undefined
  draw: () => ReactNode
}

type Extras = Pick<ListRow, 'height'>

/** A row with a state of its own, which it keeps for itself. */
export const row = <Props extends object>(
  key: string,
  View: ComponentType<Props>,
  props: Props,
  { height }: Extras = {},
): ListRow => ({ key, kind: key, height, draw: () => createElement(View, { ...props, key }) })

/** A row that draws nothing but its properties: when it leaves the screen the next one of its kind takes over its views. */
export const recycledRow = <Props extends object>(
  key: string,
  kind: string,
  View: ComponentType<Props>,
  props: Props,
  { height }: Extras = {},
): ListRow => ({ key, kind, height, draw: () => createElement(View, props) })
