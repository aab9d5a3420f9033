const comparers = new Map<string, (a: string, b: string) => number>();

/** Sorts texts as a reader of the language would, and 5 before 10. `localeCompare` makes a collator for every pair on the phone. */
export function compareNames(lang: string): (a: string, b: string) => number {
  let compare = comparers.get(lang);
  if (!compare) {
    const collator = new Intl.Collator(lang, { numeric: true });
    comparers.set(lang, (compare = (a, b) => collator.compare(a, b)));
  }
  return compare;
}
