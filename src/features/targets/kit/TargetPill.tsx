import { TextPill } from '@/ui/status/TextPill';
import { tokens } from '@/ui/theme/tokens';
import type { Tint } from '@/ui/theme/tones';

const { textColors } = tokens;
const TINT = {
  set: { fill: 'rgba(31,110,140,0.09)', ink: textColors.blueInk },
  auto: { fill: '#EFEAE2', ink: textColors.stoneInk },
  none: { fill: '#FAF0DE', ink: textColors.warningInk },
  ok: tokens.status.success,
  no: { fill: '#EFEAE2', ink: textColors.stoneInk },
} as const satisfies Record<string, Tint>;

/** How somebody's target stands: set by hand, taken from elsewhere, or missing. "ok" and "no" are a right that somebody has or lacks. */
export interface TargetChip {
  readonly text: string;
  readonly tone: keyof typeof TINT;
}

export const TargetPill = ({ text, tone }: TargetChip) => (
  <TextPill text={text} {...TINT[tone]} height={22} weight="heavy" />
);
