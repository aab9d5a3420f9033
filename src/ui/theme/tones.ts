import { tokens } from './tokens';

const { tone, status, textColors } = tokens;

export type TileTone = 'trust' | 'blue' | 'green' | 'amber' | 'red' | 'stone';
export type PillTone = 'stone' | 'amber' | 'red' | 'green' | 'blue';
export interface Tint {
  readonly fill: string;
  readonly ink: string;
}

/** Icon tiles of the raised look: a quiet ground, a dark glyph. */
export const TILE: Readonly<Record<TileTone, Tint>> = {
  trust: { fill: tone.trust.bg, ink: tone.trust.ink },
  blue: { fill: tone.sky.bg, ink: tone.sky.ink },
  green: { fill: tone.green.bg, ink: tone.green.ink },
  amber: { fill: tone.amber.bg, ink: tone.amber.ink },
  red: { fill: tone.red.bg, ink: tone.red.ink },
  stone: { fill: tone.stone.bg, ink: tone.stone.ink },
};

/** Icon tiles of the flat finish: they are larger, and their glyph has the strong colour. */
export const FLAT_TILE: Readonly<Record<TileTone, { readonly bg: string; readonly fg: string }>> = {
  trust: tone.trust,
  blue: tone.sky,
  green: tone.green,
  amber: tone.amber,
  red: tone.red,
  stone: tone.stone,
};

export const PILL: Readonly<Record<PillTone, Tint>> = {
  stone: { fill: status.neutral.fill, ink: textColors.stoneInk },
  amber: status.warning,
  red: status.danger,
  green: status.success,
  blue: status.info,
};

/** On the grey page of the flat finish the neutral ground would vanish, so stone is a shade warmer there. */
export const FLAT_PILL: Readonly<Record<PillTone, Tint>> = {
  ...PILL,
  stone: { fill: tone.stone.bg, ink: tone.stone.ink },
};
