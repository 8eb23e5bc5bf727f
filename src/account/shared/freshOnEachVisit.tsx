import { use, type ComponentType, type FunctionComponent } from 'react'
import { PageContext } from '@/ui/binding/PageContext'

/** A page stays mounted beneath later ones. This drops its model, and what was typed into it, when it is left. */
export function freshOnEachVisit<Props extends object>(Screen: ComponentType<Props>): FunctionComponent<Props> {
  return function Visit(props) {
    return <Screen key={String(use(PageContext))} {...props} />
  }
}
