/** The devices' script engine has everything that the script uses but this. */
if (!Array.prototype.toSorted) {
  Object.defineProperty(Array.prototype, 'toSorted', {
    value<Item>(this: Item[], compare?: (a: Item, b: Item) => number): Item[] {
      return [...this].sort(compare);
    },
    configurable: true,
    writable: true,
  });
}
