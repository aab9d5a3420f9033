import type { TextKey } from '@/core/lang/i18n';

import { monthKey } from './calendarKeys';
import { moneyText, numberRun, type Money } from './money';
import { plain, unbroken } from './numbers';
import { periodParts } from './periods';
import { tx, type ViewContext } from './viewContext';

type MaybeNumber = number | null | undefined;
type MaybeMoney = Money | null | undefined;

const isNumber = (n: MaybeNumber): n is number => Number.isFinite(n);

export const iso = (ctx: ViewContext, text: string): string => numberRun(text, ctx.lang);

export const num = (ctx: ViewContext, n: MaybeNumber, digits = 0): string | null =>
  isNumber(n) ? iso(ctx, plain(n, digits)) : null;

/** A count above zero that came on top. */
export const plus = (ctx: ViewContext, n: number): string => iso(ctx, `+${plain(n)}`);

export const pct = (ctx: ViewContext, n: MaybeNumber, digits = 0, sign: 'auto' | 'always' = 'auto'): string | null =>
  isNumber(n) ? iso(ctx, `${plain(n, digits, sign)}%`) : null;

/** A plural text. The bare count chooses the form, and the text shows it as a figure. */
export function counted(ctx: ViewContext, key: TextKey, count: MaybeNumber, extra: object = {}): string | null {
  const shown = num(ctx, count);
  return shown && tx(ctx, key, { count, replace: { ...extra, count: shown } });
}

export const pcs = (ctx: ViewContext, n: MaybeNumber): string | null =>
  isNumber(n) ? counted(ctx, 'sales.pcs_count', Math.round(n)) : null;

/** Sales know dinars only: an amount in anything else is not shown at all. */
const dinarsOf = (money: MaybeMoney): number | null =>
  money?.currency === 'IQD' && Number.isSafeInteger(money.amount) ? money.amount : null;

export function exact(ctx: ViewContext, money: MaybeMoney): string | null {
  const minor = dinarsOf(money);
  return minor === null ? null : moneyText(ctx, { minor, currency: 'IQD' });
}

export function millions(money: MaybeMoney, digits = 1): number | null {
  const dinars = dinarsOf(money);
  const scale = 10 ** digits;
  return dinars === null ? null : Math.round((dinars / 1_000_000) * scale) / scale;
}

/** Dinars in millions, not rounded. */
export function mValue(money: MaybeMoney): number | null {
  const dinars = dinarsOf(money);
  return dinars === null ? null : dinars / 1_000_000;
}

/** "5.3" or "120": the caller adds the unit. */
export function millionsText(ctx: ViewContext, money: MaybeMoney): string | null {
  const value = mValue(money);
  if (value === null) return null;
  return num(ctx, value, Math.abs(value) >= 100 || Math.round(value * 10) % 10 === 0 ? 0 : 1);
}

export const whole = (ctx: ViewContext, n: MaybeNumber): string | null =>
  isNumber(n) ? num(ctx, Math.round(n)) : null;

/** "+12%" or "−3.2%". */
export function deltaPct(ctx: ViewContext, n: MaybeNumber): string | null {
  if (!isNumber(n)) return null;
  const value = Math.round(n * 10) / 10;
  return pct(ctx, value, Number.isInteger(value) ? 0 : 1, 'always');
}

/** "999", "1.5k", "12M". */
export function compactNum(ctx: ViewContext, n: MaybeNumber): string | null {
  if (!isNumber(n)) return null;
  const size = Math.abs(n);
  if (size < 1000) return num(ctx, n);
  const [unit, letter] = size < 1_000_000 ? [1000, 'k'] : [1_000_000, 'M'];
  return iso(ctx, plain(n / unit, size >= 10 * unit ? 0 : 1) + letter);
}

/** Dinars in millions or thousands, for tight places. */
export function compact(ctx: ViewContext, money: MaybeMoney): string | null {
  const dinars = dinarsOf(money);
  if (dinars === null || Math.abs(dinars) < 1000) return exact(ctx, money);
  const text =
    Math.abs(dinars) >= 1_000_000
      ? tx(ctx, 'sales.amount_m_iqd', { amount: iso(ctx, plain(dinars / 1_000_000, 1)) })
      : tx(ctx, 'sales.amount_k_iqd', { amount: iso(ctx, plain(Math.round(dinars / 1000))) });
  return text && unbroken(text);
}

export function monthOf(ctx: ViewContext, period: string | null | undefined): string | null {
  const parts = periodParts(period);
  return parts && tx(ctx, monthKey(parts.month));
}

export function monthYear(ctx: ViewContext, period: string | null | undefined): string | null {
  const month = monthOf(ctx, period);
  return month && period ? `${month} ${iso(ctx, period.slice(0, 4))}` : null;
}

/** The colour of a change. No change counts as a rise. */
export const deltaTone = (delta: number, upIsGood = true): 'up' | 'down' => (delta >= 0 === upIsGood ? 'up' : 'down');

/** The change in percent, or null when there is nothing to compare with. */
export const changePct = (current: MaybeNumber, previous: MaybeNumber): number | null =>
  typeof current !== 'number' || typeof previous !== 'number' || previous === 0
    ? null
    : ((current - previous) / Math.abs(previous)) * 100;
