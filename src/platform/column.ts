const wideWindow = 600
const columnWidth = 560

/** A wide window shows the app as one centred column; everything sized by the window uses the column's width. */
export const columnOf = (windowWidth: number): number => (windowWidth >= wideWindow ? columnWidth : windowWidth)
