import { createElement, type ComponentType, type ReactNode } from 'react'

/** One row of a list. The row says what to render, so the list knows nothing of widgets or events. */
export interface ListRow {
  key: string
  /** Rows of the same kind recycle each other's views. */
  kind: string
  /** Set when known before render. */
  height?: number | undefined
  draw: () => ReactNode
}

type Extras = Pick<ListRow, 'height'>

/** A stateful row, which is never recycled. */
export const row = <Props extends object>(
  key: string,
  View: ComponentType<Props>,
  props: Props,
  { height }: Extras = {},
): ListRow => ({ key, kind: key, height, draw: () => createElement(View, { ...props, key }) })

/** A row that renders only from its props, so that the next row of its kind can reuse its views. */
export const recycledRow = <Props extends object>(
  key: string,
  kind: string,
  View: ComponentType<Props>,
  props: Props,
  { height }: Extras = {},
): ListRow => ({ key, kind, height, draw: () => createElement(View, props) })
