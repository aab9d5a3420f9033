import { GX } from '@/ui/looks/glass/gx';

/** Small words beside the main ones. The look's own second colour is too pale to read in the sun. */
export const SOFT_INK = '#5E5E66';

/** The look's tints, with inks that small text can be read in. */
export const TONES = {
  red: { bg: GX.tint.red.bg, fg: '#B0050F' },
  green: { bg: GX.tint.green.bg, fg: '#17663F' },
  amber: { bg: GX.tint.amber.bg, fg: '#7D5510' },
  blue: { bg: GX.tint.blue.bg, fg: '#1A5E78' },
  gray: { bg: GX.tint.gray.bg, fg: '#55555C' },
} as const;
export type Tone = keyof typeof TONES;
