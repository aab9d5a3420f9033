/*
 * Maps a post's status to a coloured, translated pill through two tables, one for words and one
 * for tones.
 */
import { lookUp } from '@/core/feature/lookUp';
import type { ViewContext } from '@/core/format/viewContext';
import type { PillRecord } from '@/ui/status/Pill';
import type { PillTone } from '@/ui/theme/tones';

export const STATUS_KEY = {
  scheduled: 'design.scheduled',
  publishing: 'social.status_publishing',
  published: 'design.posted',
  failed: 'news.couldnt_publish',
  cancelled: 'design.status_cancelled',
} as const;

/**
 * 'cancelled' has no entry here and so takes the 'stone' fallback.
 */
const TONES = { scheduled: 'blue', publishing: 'amber', published: 'green', failed: 'red' } as const;

export const statusTone = (status: string): PillTone => lookUp(TONES, status) ?? 'stone';

export function statusPill(ctx: ViewContext, status: string): PillRecord | null {
  // A status without a word gets no pill at all, though `statusTone` would still give it a tone.
  const key = lookUp(STATUS_KEY, status);
  return key ? { tone: statusTone(status), label: ctx.t(key) } : null;
}
