import { METER_INK, type PaceTone } from '@/ui/chart/chartColors';
import { TextPill } from '@/ui/status/TextPill';
import { PILL } from '@/ui/theme/tones';

/** A percentage and whether it keeps up. */
export const PacePill = ({ text, tone }: { text: string; tone: PaceTone }) => (
  <TextPill text={text} fill={PILL[tone].fill} ink={METER_INK[tone]} />
);
