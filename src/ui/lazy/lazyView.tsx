import { observer } from 'mobx-react-lite'
import { useEffect, type ComponentType, type ReactNode } from 'react'
import { appStatusStore } from '@/base/appStatusStore'
import { Resource, type Loadable } from '@/base/Resource'
import { localeStore } from '@/i18n/localeStore'
import { PageNotLoaded, PartCodeMissing } from '@/ui/feedback/NotLoaded'
import { loadCode } from './loadCode'
import { LoadingNotice } from './LoadingNotice'
import { showCodeMissing, type CancelText } from './showCodeMissing'

/** Where a failure is shown, and whether the view waits for the texts that the first page does without. */
const kinds = {
  part: { Failure: PartCodeMissing, needsAllTexts: false },
  page: { Failure: PageCodeMissing, needsAllTexts: true },
  modal: { Failure: ModalNotLoaded, needsAllTexts: true },
  decoration: { Failure: DecorationMissing, needsAllTexts: false },
}

interface LazyOptions<Props> {
  /** "part" by default. */
  kind?: keyof typeof kinds
  /** Shown until the code is there. */
  loading?: ReactNode | ((props: Props) => ReactNode)
  /** Closes a modal whose code is not there. */
  cancel?: (() => unknown) | undefined
  cancelText?: CancelText | undefined
}

/**
 * A part stands in a page. What is `loading` has to take the room that the part will need, or it would push what is
 * below it away under the customer's finger: null is only for one that lies over the page.
 */
type PartOptions<Props> = LazyOptions<Props> & { loading: LazyOptions<Props>['loading'] | null }
type WholeOptions<Props> = LazyOptions<Props> & { kind: 'page' | 'modal' }

export type LazyView<Props> = ComponentType<Props> & {
  /** Loads the code ahead, so that the view shows at once. Never rejects. */
  preload: () => Promise<unknown>
  isLoaded: () => boolean
}

/**
 * The one way to split code: a view that loads on first render, and shows a message with a retry if it can't. Don't use
 * `React.lazy`: it caches a failure forever, and live prices keep postponing its suspended render.
 */
export function lazyView<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  {
    kind = 'part',
    loading = kind === 'modal' ? <LoadingNotice /> : null,
    cancel,
    cancelText,
  }: PartOptions<Props> | WholeOptions<Props>,
): LazyView<Props> {
  const { Failure, needsAllTexts } = kinds[kind]
  const loadWithTexts = () =>
    loadCode(async () => (await Promise.all([load(), needsAllTexts && localeStore.loadWhole()]))[0])
  // Created on first use: the start declares over a hundred lazy views and needs a few.
  let resource: Resource<ComponentType<Props>> | undefined
  const code = () => (resource ??= new Resource(loadWithTexts, { isPublic: true }))

  const Pending = observer(function Pending(props: Props) {
    const { hasFailed, isLoading } = code()
    const { isOutdated } = appStatusStore
    useEffect(() => void code().loadOnce(), [])
    if (!hasFailed) return typeof loading === 'function' ? loading(props) : loading
    return <Failure {...{ of: code(), isLoading, isOutdated }} onCancel={cancel} cancelText={cancelText} />
  })

  const Lazy = observer(function Lazy(props: Props) {
    const View = code().value
    return View ? <View {...props} /> : <Pending {...props} />
  })
  return Object.assign(Lazy, { preload: () => code().loadOnce(), isLoaded: () => code().value !== undefined })
}

interface FailureProps {
  of: Loadable<unknown>
  isLoading: boolean
  /** A new release has removed the code from the server, so it is no longer asked for. */
  isOutdated: boolean
  onCancel: (() => unknown) | undefined
  cancelText: CancelText | undefined
}

/**
 * A modal has no place of its own on the screen, so it reports through an alert. It waits for a press: loaded behind the
 * alert, it would open underneath.
 */
function ModalNotLoaded({ of, isLoading, onCancel, cancelText }: FailureProps) {
  useEffect(() => {
    if (isLoading) return undefined
    let withdraw = () => {}
    // Deferred: after a failed preload this mounts for one render, while the next attempt is already starting.
    const timer = setTimeout(() => (withdraw = showCodeMissing(of.reload, onCancel, cancelText)))
    return () => {
      clearTimeout(timer)
      // A preload can try again, too, while the alert is open.
      withdraw()
    }
  }, [of, isLoading, onCancel, cancelText])
  return isLoading ? <LoadingNotice /> : null
}

function PageCodeMissing(props: FailureProps) {
  if (!props.isOutdated) return <PageNotLoaded of={props.of} />
  return (
    <>
      <PartCodeMissing of={props.of} />
      {/* The customer has just asked for this page, so it says at once what is needed. */}
      <ModalNotLoaded {...props} />
    </>
  )
}

/** A flag or a logo: nobody misses it, and a message would not fit in its place. */
function DecorationMissing({ of, isOutdated }: FailureProps) {
  useEffect(() => (isOutdated ? undefined : of.repeat.whileShown()), [of, isOutdated])
  return null
}
