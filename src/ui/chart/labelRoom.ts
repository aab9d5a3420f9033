import { stripIsolates } from '@/core/format/bidi';

const NARROW = /[.,:'·\s]/;
const DIGIT = /[0-9%+\u2212-]/;

/** About how wide a bold line is, since a label must know it before anything is drawn. */
export function textWidth(text: string, size: number): number {
  let ems = 0;
  for (const letter of stripIsolates(text)) ems += NARROW.test(letter) ? 0.3 : DIGIT.test(letter) ? 0.66 : 0.58;
  return ems * size;
}

const APART = 4;

/** The labels that can stand side by side, `pitch` from middle to middle: taken in `order` as long as there is room. */
export function labelsThatFit(
  texts: readonly (string | null)[],
  { pitch, size, order }: { pitch: number; size: number; order: readonly number[] },
): ReadonlySet<number> {
  const widths = texts.map((text) => (text ? textWidth(text, size) : 0));
  const taken: number[] = [];
  for (const at of order) {
    const width = widths[at];
    if (!width || taken.includes(at)) continue;
    const clear = taken.every((other) => Math.abs(other - at) * pitch >= (width + (widths[other] ?? 0)) / 2 + APART);
    if (clear) taken.push(at);
  }
  return new Set(taken);
}

/** The foot of each shown label. One that is wider than its column rises over the bars and targets of the neighbours. */
export function liftedLabels(
  texts: readonly (string | null)[],
  shown: ReadonlySet<number>,
  bottoms: readonly number[],
  { pitch, size }: { pitch: number; size: number },
): ReadonlyMap<number, number> {
  return new Map(
    [...shown].map((at) => {
      const reach = Math.max(0, Math.ceil((textWidth(texts[at] ?? '', size) - pitch) / 2 / pitch));
      return [at, Math.max(...bottoms.slice(Math.max(0, at - reach), at + reach + 1))];
    }),
  );
}

/** The largest size up to `largest` at which a figure fits into `width`. */
export const fitSize = (text: string, width: number, largest: number): number =>
  Math.min(largest, Math.floor(width / Math.max(1, textWidth(text, 1))));
