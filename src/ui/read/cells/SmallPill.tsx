import { TextPill } from '@/ui/status/TextPill';
import { PILL } from '@/ui/theme/tones';

import type { ToneText } from './readItem';

/** One or two words on the state of a row. */
export const SmallPill = ({ text, tone }: ToneText) => (
  <TextPill text={text} height={22} variant="micro" weight="semibold" {...((tone && PILL[tone]) ?? PILL.stone)} />
);
