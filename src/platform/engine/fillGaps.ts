// The phone's script engine has `toReversed` and `toSpliced`, but not `toSorted`. Browsers and Node have all three.
if (!('toSorted' in (Array.prototype as object))) {
  // oxlint-disable-next-line no-extend-native
  Object.defineProperty(Array.prototype, 'toSorted', {
    configurable: true,
    writable: true,
    value<Item>(this: readonly Item[], compare?: (a: Item, b: Item) => number): Item[] {
      // oxlint-disable-next-line unicorn/no-array-sort
      return Array.from(this).sort(compare);
    },
  });
}
