/*
 * Turns the parsed month into texts ready for display. Leave and claims both pass through `lineOf`
 * and differ only in `meta`: dates and working days for leave, amount and day for a claim.
 */
import { isolate } from '@/core/format/bidi';
import { dateRange } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import { moneyText } from '@/core/format/timeLabel';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { historyEvents } from '@/features/requests/historyEvents';

import type { TeamApproved } from '../data/teamApproved';

/**
 * What a leave row and a claim have in common, so `lineOf` can take either.
 */
type Request = Omit<TeamApproved['leave'][number], 'from' | 'to' | 'working_days'>;

function lineOf(ctx: ViewContext, { id, requester, title, history, document }: Request, meta: string | null) {
  return {
    key: id,
    name: run(requester, ctx.lang),
    title: run(title, ctx.lang),
    meta,
    events: historyEvents(ctx, history),
    documentId: document?.id ?? null,
    documentLabel: document && tx(ctx, 'owner.view_signed_document', { no: isolate(document.documentNo ?? '') }),
  };
}

export type TeamLine = ReturnType<typeof lineOf>;

/** One month of what was approved, request by request. */
export function teamVM(ctx: ViewContext, { leave, claims }: TeamApproved) {
  const { t } = ctx;
  // Claims that are null count like an empty list here: no leave and no access to claims still
  // gives the notice that there is nothing.
  const isEmpty = leave.length === 0 && !claims?.length;
  // When claims are null, `claimsTitle` is null and `claims` undefined, which lets the page leave
  // that section out.
  return {
    leaveTitle: tx(ctx, 'owner.team_leave'),
    leave: leave.map((row) => {
      // Only null drops the count; zero days would still be written out.
      const days = row.working_days;
      const count = days === null ? null : tx(ctx, 'services.working_days_count', { count: days, days });
      return lineOf(ctx, row, joined(dateRange(t, row.from, row.to), count));
    }),
    claimsTitle: claims && tx(ctx, 'owner.team_claims'),
    claims: claims?.map((row) => lineOf(ctx, row, joined(moneyText(ctx, row.amount), dateRange(t, row.incurred_on)))),
    empty: isEmpty ? tx(ctx, 'owner.team_nothing_this_month') : null,
  };
}
