import { tokens } from '@/ui/theme/tokens';

const { textColors, surfaces } = tokens;

/** The tones of pills and tiles. */
export const TONES = {
  bad: { ink: textColors.dangerInk, fill: surfaces.dangerFill },
  warn: { ink: textColors.warningInk, fill: surfaces.warningFill },
  info: { ink: textColors.blueInk, fill: surfaces.infoFill },
  stone: { ink: textColors.stoneInk, fill: surfaces.neutralFill },
  ok: { ink: textColors.successInk, fill: surfaces.successFill },
} as const;
export type FilledTone = keyof typeof TONES;

/** Of a change. They colour figures and have no fill. */
const CHANGE_INK = { up: textColors.successInk, down: textColors.dangerInk, flat: textColors.tertiary } as const;

export type Tone = FilledTone | keyof typeof CHANGE_INK;

/** Of a figure; without a tone it is quiet. */
export function inkOf(tone: Tone | null | undefined): string {
  if (!tone) return textColors.secondary;
  return tone in TONES ? TONES[tone as FilledTone].ink : CHANGE_INK[tone as keyof typeof CHANGE_INK];
}

/** Of a change beside a figure: quieter than other words when it says nothing. */
export const deltaColor = (delta: { readonly tone: keyof typeof CHANGE_INK } | null | undefined): string =>
  CHANGE_INK[delta?.tone ?? 'flat'];
