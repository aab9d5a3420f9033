import { compact } from '@/core/format/figures';
import { dinars } from '@/core/format/money';
import { daysSince } from '@/core/format/timeLabel';
import type { ViewContext } from '@/core/format/viewContext';
import type { Translate } from '@/core/lang/i18n';

export function whenLabel({ t, now }: ViewContext, at: string | null | undefined): string {
  const count = daysSince(at, now);
  if (count === null) return '';
  if (count > 1) return t('clientProfile.when.days', { count });
  return t(count === 0 ? 'clientProfile.when.today' : 'clientProfile.when.yesterday');
}

/** An amount of dinars, short. */
export const formatMillions = (ctx: ViewContext, amount: number | null): string =>
  compact(ctx, amount === null ? null : dinars(amount)) ?? '—';

export function durationLabel(startedAt: string | null, endedAt: string | null, t: Translate): string {
  if (!endedAt) return t('doctor.inProgress');
  const minutes = Math.round((Date.parse(endedAt) - Date.parse(startedAt ?? endedAt)) / 60_000);
  return t('doctor.minutesShort', { n: Math.max(0, minutes || 0) });
}
