/*
 * Gathers what waits for the owner's signature into one list with a count and a headline.
 * Approvals and decisions arrive as separate lists in different shapes, and `ownerSignVM` maps
 * both to the same line, with `waitingText` telling how long each has waited. The rule for when to
 * ask an employee for a signature stands beside it and works on its own.
 */
import { isolateNumber } from '@/core/format/bidi';
import { dateRange } from '@/core/format/days';
import type { Money } from '@/core/format/money';
import { run } from '@/core/format/names';
import { plain } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import type { DecisionItem } from '@/features/requests/rqRows';

import type { OwnerWaiting, Signer } from './todayData';

export interface SignLine {
  readonly key: string;
  readonly name: string;
  readonly title: string;
  readonly meta: string | null;
  readonly waiting: string | null;
  readonly target: string | null;
}

export interface OwnerSignVM {
  readonly count: number;
  readonly headline: string;
  readonly rows: readonly SignLine[];
}

const DAY_MS = 86_400_000;

function waitingText({ t, now }: ViewContext, since: string | null): string | null {
  // Counts full spans of 24 hours, not calendar days: 30 hours give 1, and 20 hours give 0 even if
  // midnight has passed.
  const days = Math.floor((now - Date.parse(since ?? '')) / DAY_MS);
  // Written as a negation to catch NaN as well: a missing or unreadable moment fails every
  // comparison, just as one in the future fails this one.
  if (!(days >= 0)) return null;
  return days === 0 ? t('owner.waiting_since_today') : t('owner.waiting_days', { count: days });
}

/**
 * Dollar amounts are kept in hundredths, so 12550 is formatted as 125.5 with two decimals. The
 * other branch rounds to whole units without dividing.
 */
const amountText = ({ amount, currency }: Money): string =>
  isolateNumber(currency === 'USD' ? `$${plain(amount / 100, 2)}` : `${plain(Math.round(amount))} IQD`);

function metaOf({ t }: ViewContext, { type, from, to, workingDays, amount }: OwnerWaiting): string | null {
  // A leave is described by its dates and days, everything else by its money if it has any.
  if (type !== 'leave') return amount ? amountText(amount) : null;
  const days = workingDays === null ? null : t('owner.days_count', { count: workingDays });
  return [dateRange(t, from, to), days].filter(Boolean).join(' · ') || null;
}

/**
 * An unreadable date becomes 0 and sorts first. NaN in the comparison would leave the order
 * undefined.
 */
const timeOf = ({ at }: DecisionItem): number => Date.parse(at) || 0;

/** All that waits for the owner's signature; null when nothing does. */
export function ownerSignVM(
  ctx: ViewContext,
  items: readonly OwnerWaiting[],
  approval: (ref: string) => string | null,
  decisions: readonly DecisionItem[] = [],
): OwnerSignVM | null {
  // Both lists count, so the headline agrees with the number of rows.
  const count = items.length + decisions.length;
  if (count === 0) return null;
  // Approvals keep the order in which they came and stand before the decisions, which go from
  // oldest to newest. `toSorted` works on a copy, so the caller's list is not reordered.
  return {
    count,
    headline: ctx.t('today.approvals_waiting_headline', { count }),
    rows: [
      ...items.map((item) => ({
        key: item.entityRef,
        name: run(item.requester, ctx.lang),
        title: run(item.title, ctx.lang),
        meta: metaOf(ctx, item),
        waiting: waitingText(ctx, item.waitingSince),
        target: approval(item.entityRef),
      })),
      ...decisions
        .toSorted((a, b) => timeOf(a) - timeOf(b))
        .map(({ at, key, name, title, meta, target }) => ({
          key,
          name,
          title,
          meta,
          target,
          waiting: waitingText(ctx, at),
        })),
    ],
  };
}

/** The day on which the employee was last asked for a signature. */
export const CM_SIGNATURE_ASKED_KEY = 'tarvo-cm-signature-asked-day';

/** The question for a signature, once a day until there is one. */
export const cmSignatureAsk = (signer: Signer | null, askedDay: string | null, today: string): boolean =>
  signer !== null && !signer.saved && (signer.kind === 'cm' || signer.kind === 'approver') && askedDay !== today;
