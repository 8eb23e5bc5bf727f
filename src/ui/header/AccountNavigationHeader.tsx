import type { BackOptions } from './headerKitModels'
import { SubPageHeader } from './SubPageHeader'

interface AccountNavigationHeaderProps extends BackOptions {
  title: string
  /** Becomes the main line, with `title` below it. */
  backTitle?: string
  backButton?: boolean
}

/** The header of the account's pages. The router renders it from the route table; screens don't. */
export function AccountNavigationHeader({
  title,
  backTitle,
  backButton = false,
  ...back
}: AccountNavigationHeaderProps) {
  const lines = backTitle ? { title: backTitle, subtitle: title, isPageBelow: true } : { title }
  return <SubPageHeader {...lines} {...back} hasBack={backButton} />
}
