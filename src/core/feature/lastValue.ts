let held = new WeakMap<object, { readonly args: readonly unknown[]; readonly value: unknown }>();

/** For when another employee takes over: the last answers are still the earlier one's. */
export function forgetLastValues(): void {
  held = new WeakMap();
}

/**
 * Keeps the last answer of a plain function, and gives it again for the same arguments. With it a source hands out the
 * same list until something has changed, and whatever is built on the list can be kept as well.
 */
export function lastValue<Args extends readonly unknown[], Value>(
  compute: (...args: Args) => Value,
): (...args: Args) => Value {
  const key = {};
  return (...args) => {
    const last = held.get(key);
    if (last && args.every((arg, at) => Object.is(arg, last.args[at]))) return last.value as Value;
    const value = compute(...args);
    held.set(key, { args, value });
    return value;
  };
}

/**
 * Reads a list entry by entry, and each entry once: the vault gives the same object until that very item is written, so
 * one changed item out of thousands costs one parse.
 */
export function parseEach<Item extends object, Row>(
  parse: (item: Item) => Row | null,
): (items: readonly Item[]) => readonly Row[] {
  const known = new WeakMap<Item, Row | null>();
  function rowOf(item: Item): Row | null {
    const before = known.get(item);
    if (before !== undefined) return before;
    const row = parse(item);
    known.set(item, row);
    return row;
  }
  return lastValue((items) => items.map(rowOf).filter((row) => row !== null));
}
