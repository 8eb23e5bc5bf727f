// All moved prices fade together, in steps set on the root element. CSS animations would give each price its own
// compositing layer, doubling the work on a busy page.

const steps = [1, 0.75, 0.5, 0.25, 0, 0.25, 0.5, 0.75]
const fadeTime = 500

const markWidth = 8
const markHeight = 13
/** Pixel density that is sharp on every phone. */
const density = 3

/** `price-blink` elements fade; `price-move` elements show one frame of their background sprite. */
export const fadeRules = steps
  .map((opacity, step) => {
    const named = `[data-fade="${step}"]`
    return `${named} .price-blink{opacity:${opacity}}${named} .price-move{background-position-x:${-step * markWidth}px}`
  })
  .join('\n')

/** Starts once, with the first price. With reduced motion the marks are static. */
export function startFading(): void {
  const marks = document.getElementsByClassName('price-mark')
  const lessMotion = window.matchMedia?.('(prefers-reduced-motion: reduce)')
  let step = 0
  setInterval(
    () => {
      const isStill = document.hidden || lessMotion?.matches || !marks.length
      if (isStill && step === 0) return
      step = isStill ? 0 : (step + 1) % steps.length
      document.documentElement.dataset.fade = String(step)
    },
    (2 * fadeTime) / steps.length,
  )
}

/** A sprite of three chevrons at every fade step: browsers paint bitmaps far faster than vectors. */
export function chevronImage(color: string, isUp: boolean): string {
  const canvas = document.createElement('canvas')
  canvas.width = steps.length * markWidth * density
  canvas.height = markHeight * density
  const pen = typeof Path2D === 'undefined' ? null : canvas.getContext('2d')
  if (!pen) return 'none'
  pen.scale(density, density)
  pen.strokeStyle = color
  pen.lineCap = 'round'
  for (const [step, opacity] of steps.entries())
    for (const [row, strength] of (isUp ? [0.25, 0.5, 1] : [1, 0.5, 0.25]).entries()) {
      const [outer, inner] = isUp ? [4, 1] : [1, 4]
      const [left, top] = [step * markWidth, row * 4]
      pen.globalAlpha = opacity * strength
      pen.beginPath()
      pen.moveTo(left + 1, top + outer)
      pen.lineTo(left + 4, top + inner)
      pen.lineTo(left + 7, top + outer)
      pen.stroke()
    }
  return `url(${canvas.toDataURL()}) 0 center / ${steps.length * markWidth}px ${markHeight}px no-repeat`
}
