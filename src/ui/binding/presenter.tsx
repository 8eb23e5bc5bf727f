import { observer } from 'mobx-react-lite'
import { memo, useContext, useEffect, useRef, type ComponentType, type FunctionComponent, type ReactNode } from 'react'
import { appStore } from '@/base/appStore'
import { ErrorBoundary } from '@/ui/feedback/ErrorBoundary'
import { PageContext } from './PageContext'
import type { Model } from './PresentationModel'

type ModelClass<Props, PM> = new (props: Props) => PM
/** The steps that a model has must fit `Model`. The others may be missing, which TypeScript refuses of a plain `Model`. */
type FitsModel<Props, PM> = PM extends Pick<Model<Props>, keyof PM & keyof Model<Props>> ? unknown : Model<Props>
type View<Props, PM, Styles> = (props: Omit<Props, 'pm' | 'styles'> & { pm: PM; styles: Styles }) => ReactNode

/** For views that need no styles. */
export const emptyStyles = {}

/**
 * Binds a view to its presentation model. Each mounted component gets one model, started after the first render:
 * `fetch`, `mount`, `update`. A navigation disposes it at the next render; when its page is shown again, the same model
 * restarts, so that the page is live again.
 */
export function presenter<Props extends object, Styles = undefined>(
  ModelOfView: undefined,
  view: View<Props, null, Styles>,
  styles?: Styles,
): FunctionComponent<Props>
export function presenter<Props extends object, PM extends object, Styles = undefined>(
  ModelOfView: ModelClass<Props, PM> & ModelClass<Props, FitsModel<Props, PM>>,
  view: View<Props, PM, Styles>,
  styles?: Styles,
): FunctionComponent<Props>
export function presenter<Props extends object, PM extends object, Styles>(
  ModelOfView: ModelClass<Props, PM> | undefined,
  view: View<Props, PM, Styles> | View<Props, null, Styles>,
  styles?: Styles,
): FunctionComponent<Props> {
  const ObservingView = memo(observer(view as (props: object) => ReactNode)) as unknown as ComponentType<object>

  function Binding(props: Props) {
    const shown = useContext(PageContext)
    const life = useRef<ModelLife<Props, PM>>(null)
    if (ModelOfView) life.current ??= new ModelLife(new ModelOfView(props))

    // The cleanup is registered first, so that it runs even when the start throws.
    useEffect(() => () => life.current?.stop(), [])
    useEffect(() => life.current?.rendered(props, shown))

    return <ObservingView {...props} pm={life.current?.model ?? null} styles={styles} />
  }

  const name = view.name || ModelOfView?.name || 'View'
  const Bound = (props: Props) => (
    <ErrorBoundary>
      <Binding {...props} />
    </ErrorBoundary>
  )
  Bound.displayName = `presenter(${name})`
  return Bound
}

class ModelLife<Props, PM extends object> {
  private running = false
  private unmount: (() => void) | void = undefined
  private navigations = appStore.navigationCounter

  constructor(readonly model: PM) {}

  private get steps(): Model<Props> {
    return this.model
  }

  rendered(props: Props, shown: boolean): void {
    // Going back changes no counter, but the page that was left may stay mounted.
    if (this.running && (this.navigations !== appStore.navigationCounter || !shown)) this.stop()
    this.navigations = appStore.navigationCounter
    if (!this.running && shown) {
      this.running = true
      this.steps.fetch?.()
      this.unmount = this.steps.mount?.()
    }
    this.steps.update?.(props)
  }

  stop(): void {
    this.running = false
    this.unmount?.()
    this.unmount = undefined
    this.steps.dispose?.()
  }
}
