import { toLatinDigits } from '@/core/format/bidi';
import { TextPill } from '@/ui/status/TextPill';

import { type Tone, TONES } from './ink';

/** A state or a reason, in a word or two. */
export const Tag = ({ label, tone }: { label: string; tone: Tone }) => (
  <TextPill
    text={toLatinDigits(label)}
    fill={TONES[tone].bg}
    ink={TONES[tone].fg}
    variant="micro"
    weight="semibold"
    height={22}
  />
);
