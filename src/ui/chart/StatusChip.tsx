import { PILL } from '@/ui/theme/tones';

import type { PaceTone } from './chartColors';
import { TextPill } from './TextPill';

export function StatusChip({ label, tone }: { label: string; tone: PaceTone }) {
  return <TextPill text={label} {...PILL[tone]} />;
}
