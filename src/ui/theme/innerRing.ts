import { tokens } from './tokens';

interface Inset {
  readonly x: number;
  readonly y: number;
}

/**
 * A ring inside the edge of a box, and the padding that keeps the content `inset` from that edge. It is a border
 * because inset shadows begin with Android 10, and on an older phone an invalid field must still turn red.
 */
export const innerRing = (width: number, color: string, { x, y }: Inset) => ({
  borderWidth: width,
  borderColor: color,
  paddingHorizontal: x - width,
  paddingVertical: Math.max(0, y - width),
});

/** The outline and the lift of a white button. */
export const ghostRing = (inset: Inset) => ({
  ...innerRing(1, 'rgba(23,24,27,0.10)', inset),
  boxShadow: tokens.shadow.ghost,
});

/** Around an input, or a group of choices, that holds a mistake. */
export const invalidRing = (inset: Inset) => innerRing(1.5, tokens.textColors.redInk, inset);

/** The rings of an input at rest in both finishes, and with a mistake. */
export const fieldRings = (inset: Inset) => ({
  flat: innerRing(1, tokens.flat.hairFlat, inset),
  raised: innerRing(1, tokens.line.hair2, inset),
  invalid: invalidRing(inset),
});

export function pickRing(rings: ReturnType<typeof fieldRings>, flat: boolean, invalid = false) {
  if (invalid) return rings.invalid;
  return flat ? rings.flat : rings.raised;
}
