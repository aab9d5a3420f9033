import { monthKey } from '@/core/format/calendarKeys';
import { baghdadParts } from '@/core/format/dates';
import { baghdadDay, clock, dayDiff } from '@/core/format/days';
import { tx, type ViewContext } from '@/core/format/viewContext';

const MIB = 1_048_576;

/** A size in megabytes, without the unit. */
export function megabytes(bytes: number): string {
  if (!Number.isFinite(bytes) || bytes <= 0) return '0';
  const size = bytes / MIB;
  if (size >= 10) return String(Math.round(size));
  // not `toFixed`, which makes 9.9 of 9.95
  const rounded = Math.round(size * 10) / 10;
  return String(rounded || 0.1); // a tiny size must not read as nothing
}

const KEYS = {
  saved: {
    today: 'me.size_saved_last_sync',
    yesterday: 'me.size_saved_last_sync_yesterday',
    earlier: 'me.size_saved_last_sync_date',
    never: 'me.not_synced_yet',
  },
  sync: {
    today: 'me.sync_now_last_sync_time',
    yesterday: 'me.sync_now_last_sync_yesterday',
    earlier: 'me.sync_now_last_sync_date',
    never: 'me.sync_now',
  },
} as const;

/** When the phone last heard from the server: under the size of what it keeps, or on the button that syncs. */
export function lastSyncText(
  ctx: ViewContext,
  mode: keyof typeof KEYS,
  lastSyncAt: string | null,
  size = '0',
): string | null {
  const keys = KEYS[mode];
  const at = baghdadParts(lastSyncAt);
  if (!at) return tx(ctx, keys.never);
  const values = mode === 'saved' ? { size } : {};
  const days = dayDiff(baghdadDay(lastSyncAt), baghdadDay(ctx.now));
  if (days <= 1) return tx(ctx, days === 1 ? keys.yesterday : keys.today, { ...values, time: clock(lastSyncAt) });
  const month = tx(ctx, monthKey(at.month));
  return month && tx(ctx, keys.earlier, { ...values, day: at.day, month });
}
