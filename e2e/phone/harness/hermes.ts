const missing: [owner: object, name: string][] = [
  [Array.prototype, 'toSorted'],
  [Array, 'fromAsync'],
  [RegExp, 'escape'],
  [globalThis, 'crypto'],
]

/** What `toLocaleString` writes: "12/26/2026, 9:40:00 AM". */
const localeDate = /^\d{1,2}\/\d{1,2}\/\d{4},/

const NodeDate = Date

/** Takes from the realm what Node has and Hermes lacks, and with it the polyfills of the previous journey's app. */
export function imitateHermes(): void {
  for (const [owner, name] of missing) Reflect.deleteProperty(owner, name)
  globalThis.Date = new Proxy(NodeDate, {
    construct: (target, args, newTarget) =>
      Reflect.construct(target, typeof args[0] === 'string' && localeDate.test(args[0]) ? [NaN] : args, newTarget),
  })
}
