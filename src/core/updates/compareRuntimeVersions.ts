const READABLE = /^[a-z\d]+([.-][a-z\d]+)*$/i;
const NUMBER = /^\d+$/;

/** The order of two parts; null for a word against a number. */
function compareParts(a: string, b: string): -1 | 0 | 1 | null {
  if (NUMBER.test(a) !== NUMBER.test(b)) return null;
  const [left, right] = NUMBER.test(a) ? [Number(a), Number(b)] : [a, b];
  if (left === right) return 0;
  return left < right ? -1 : 1;
}

/**
 * The order of two native runtimes, such as 1.1.0-native-8; null when there is none. The versions of the app itself have
 * another one: `compareVersions`.
 */
export function compareRuntimeVersions(a: string | null, b: string | null): -1 | 0 | 1 | null {
  if (!a || !b || !READABLE.test(a) || !READABLE.test(b)) return null;
  const [left, right] = [a.split(/[.-]/), b.split(/[.-]/)];
  for (const [at, part] of left.entries()) {
    const other = right[at];
    if (other === undefined) return 1;
    const order = compareParts(part, other);
    if (order !== 0) return order;
  }
  return left.length < right.length ? -1 : 0;
}
