import { observer } from 'mobx-react-lite'
import { useEffect, type ComponentType, type ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { localeStore } from '@/i18n/localeStore'
import { PageNotLoaded, PartNotLoaded, type NotLoadedProps } from '@/ui/feedback/NotLoaded'
import { showAlert } from '@/ui/overlays/showAlert'

const retryDelay = 3000

/** Where the failure message goes, and whether the view waits for the texts that the first page does without. */
const kinds = {
  part: { Failure: PartNotLoaded, needsAllTexts: false, retriesItself: true },
  page: { Failure: PageNotLoaded, needsAllTexts: true, retriesItself: true },
  // Retrying behind the alert would open the modal underneath it.
  modal: { Failure: ModalNotLoaded, needsAllTexts: true, retriesItself: false },
  // A flag or a logo: nobody misses it, and a message would not fit in its place.
  decoration: { Failure: () => null, needsAllTexts: false, retriesItself: true },
}

interface LazyOptions {
  /** "part" by default. */
  kind?: keyof typeof kinds
  /** Shown until the code is there. */
  loading?: ReactNode
}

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
  { kind = 'part', loading = null }: LazyOptions = {},
): LazyView<Props> {
  const { Failure, needsAllTexts, retriesItself } = kinds[kind]
  const loadWithTexts = async () => (await Promise.all([load(), needsAllTexts && localeStore.loadWhole()]))[0]
  // Created on first use: the start declares over a hundred lazy views and needs a few.
  let resource: Resource<ComponentType<Props>> | undefined
  const code = () => (resource ??= new Resource(loadWithTexts, { isPublic: true }))

  const Pending = observer(function Pending() {
    const { hasFailed, isLoading } = code()
    useEffect(() => void code().loadOnce(), [])
    useEffect(() => {
      if (!retriesItself || !hasFailed || isLoading) return undefined
      const timer = setTimeout(() => void code().reload(), retryDelay)
      return () => clearTimeout(timer)
    }, [hasFailed, isLoading])
    return hasFailed ? <Failure onRetry={code().reload} retrying={isLoading} /> : loading
  })

  const Lazy = observer(function Lazy(props: Props) {
    const View = code().value
    return View ? <View {...props} /> : <Pending />
  })
  return Object.assign(Lazy, { preload: () => code().loadOnce(), isLoaded: () => code().value !== undefined })
}

/** A modal has no place of its own on the screen, so it reports through an alert. */
function ModalNotLoaded({ onRetry, retrying }: NotLoadedProps) {
  useEffect(() => {
    if (retrying) return undefined
    // Deferred: after a failed preload this mounts for one render, while the next attempt is already starting.
    const timer = setTimeout(() =>
      showAlert(Globals.translate('page.not_loaded'), Globals.translate('page.check_connection'), [
        { text: Globals.translate('forms.try_again'), onPress: () => void onRetry() },
      ]),
    )
    return () => clearTimeout(timer)
  }, [onRetry, retrying])
  return null
}
