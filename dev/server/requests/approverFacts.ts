import type { Json } from '../area';
import type { Request } from './request';

/** Working days of annual leave that everybody has left. */
export const BALANCE = 16;

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

/** Approved leave of the same employee that begins in the same month. */
function monthTaken(others: readonly Request[], month: string) {
  const taken = others.filter(
    ({ status, detail }) => status === 'approved' && textOf(detail['from']).startsWith(month),
  );
  return {
    month,
    days: taken.reduce((days, { detail }) => days + Number(detail['working_days'] ?? 0), 0),
    items: taken.map(({ id, detail }) => ({
      id,
      kind: detail['leave_type'],
      from: detail['from'],
      to: detail['to'],
      days: detail['working_days'],
      description: detail['reason'] ?? null,
    })),
  };
}

function reasonsFor({ detail, route }: Request, days: number): readonly string[] {
  if (!route.some(({ step }) => step === 'hr')) return [];
  if (detail['leave_type'] === 'long') return ['long_needs_hr'];
  return days > 2 ? ['short_rule_over'] : ['kind_needs_hr'];
}

/** What an approver is told of a request that its requester did not write. */
export function approverFacts(request: Request, all: Iterable<Request>, ownerStep: boolean): Json {
  const { detail, requester, type } = request;
  if (type !== 'leave') return {};
  const days = Number(detail['working_days'] ?? 0);
  const from = textOf(detail['from']);
  const isAnnual = detail['leave_type'] === 'annual';
  const others = [...all].filter((each) => each.requester === requester && each.type === 'leave' && each !== request);
  return {
    route_reasons: reasonsFor(request, days),
    month_taken: monthTaken(others, from.slice(0, 7)),
    requester_balance: isAnnual
      ? { year: Number(from.slice(0, 4)), before: BALANCE, after: Math.max(0, BALANCE - days) }
      : null,
    ...(ownerStep
      ? {
          pay_choice_allowed: true,
          balance_now: isAnnual ? Math.max(0, BALANCE - days) : BALANCE,
          from_balance_days: Math.min(days, BALANCE),
          beyond_balance_days: Math.max(0, days - BALANCE),
        }
      : {}),
  };
}
