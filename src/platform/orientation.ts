import { addOrientationChangeListener, lockAsync, Orientation, OrientationLock } from 'expo-screen-orientation'

const landscape = [Orientation.LANDSCAPE_LEFT, Orientation.LANDSCAPE_RIGHT]

/** Reports "LANDSCAPE" or "PORTRAIT" on every rotation. */
export function watchOrientation(report: (orientation: string) => void): void {
  addOrientationChangeListener(({ orientationInfo }) =>
    report(landscape.includes(orientationInfo.orientation) ? 'LANDSCAPE' : 'PORTRAIT'),
  )
}

export function unlockOrientations(): void {
  lockAsync(OrientationLock.DEFAULT).catch(() => {})
}

export function lockPortrait(): void {
  lockAsync(OrientationLock.PORTRAIT_UP).catch(() => {}) // a tablet in split view refuses
}
