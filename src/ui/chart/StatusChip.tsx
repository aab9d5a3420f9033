import { TextPill } from '@/ui/status/TextPill';
import { PILL } from '@/ui/theme/tones';

import type { PaceTone } from './chartColors';

export function StatusChip({ label, tone }: { label: string; tone: PaceTone }) {
  return <TextPill text={label} {...PILL[tone]} />;
}
