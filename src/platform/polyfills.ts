// The type check allows ES2023. This is what Hermes lacks of it.

if (!Array.prototype.toSorted)
  // oxlint-disable-next-line no-extend-native
  Object.defineProperty(Array.prototype, 'toSorted', {
    configurable: true,
    writable: true,
    value<Item>(this: Item[], compare?: (one: Item, other: Item) => number): Item[] {
      return Array.from(this).sort(compare)
    },
  })
