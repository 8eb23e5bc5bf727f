import type { IconProps } from '@/ui/icons/iconStyle'

export interface MenuRow {
  label: string
  icon: IconProps['name']
  link: () => void
  display: boolean
  /** Also shown on the account page. */
  onAccountPage?: boolean
  /** Adds a close button at its end, which only closes the menu. */
  closeOption?: boolean
  isLive?: boolean
  count?: number
}

export interface MenuSection {
  title: string
  displayTitle: boolean
  onAccountPage?: boolean
  rows: MenuRow[]
}

/** The sections of one of the two menus. Empty sections are dropped, with their title. */
export function shownSections(sections: readonly MenuSection[], accountOverview: boolean): MenuSection[] {
  return sections
    .map((section) => ({
      ...section,
      displayTitle: section.displayTitle && (!accountOverview || section.onAccountPage === true),
      rows: section.rows.filter((row) => row.display && (!accountOverview || row.onAccountPage === true)),
    }))
    .filter(({ rows }) => rows.length > 0)
}
