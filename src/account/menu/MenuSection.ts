import type { IconProps } from '@/ui/icons/iconStyle'

export interface MenuRow {
  label: string
  icon: IconProps['name']
  link: () => void
  display: boolean
  /** The account's own page shows it too. */
  onAccountPage?: boolean
  /** A cross at its end closes the menu and does nothing else. */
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

/** What one of the two menus shows. A group without rows is left out, with its title. */
export function shownSections(sections: readonly MenuSection[], accountOverview: boolean): MenuSection[] {
  return sections
    .map((section) => ({
      ...section,
      displayTitle: section.displayTitle && (!accountOverview || section.onAccountPage === true),
      rows: section.rows.filter((row) => row.display && (!accountOverview || row.onAccountPage === true)),
    }))
    .filter(({ rows }) => rows.length > 0)
}
