import { addDays } from '../../../src/core/format/days';
import { type State, perState } from '../area';
import { idOf } from '../people';
import { isWaiting, requestsOf } from '../requests/request';
import { type Span, firstDayOf, within } from './calendar';

export interface Leave extends Span {
  readonly employee: string;
  readonly kind: string;
  /** Else it still waits for a decision. */
  readonly approved: boolean;
}

/** Leave that HR entered without a request: who, and the first and last day from the first morning. */
const ENTERED = [
  [1011, 0, 2],
  [1007, 2, 2],
  [1050, 3, 3],
  [1007, 5, 5],
  [1004, 6, 6],
  [1062, -40, -37],
  [1008, -66, -64],
] as const;

/** Everybody's leave: what HR entered, and what was asked for and not turned down. */
export function leaveOf(state: State): readonly Leave[] {
  const first = firstDayOf(state);
  const entered = ENTERED.map(([no, from, to]) => ({
    employee: idOf(no),
    from: addDays(first, from),
    to: addDays(first, to),
    kind: 'annual',
    approved: true,
  }));
  const asked = [...requestsOf(state).values()]
    .filter((request) => request.type === 'leave' && (request.status === 'approved' || isWaiting(request)))
    // that one is work on a day off
    .filter(({ detail }) => detail['leave_type'] !== 'work_day_off')
    .map(({ requester, status, detail }) => ({
      employee: requester,
      from: String(detail['from']),
      to: String(detail['to']),
      kind: String(detail['leave_type']),
      approved: status === 'approved',
    }));
  return [...entered, ...asked];
}

/** One for each person who is away on that day, or has asked to be; approved leave goes first. */
export function leaveOn(state: State, day: string): readonly Leave[] {
  const all = leaveOf(state).filter((leave) => within(day, leave));
  const approvedLast = all.toSorted((a, b) => Number(a.approved) - Number(b.approved));
  return [...new Map(approvedLast.map((leave) => [leave.employee, leave])).values()];
}

/** The approved leave of the first morning, which the sample visits keep clear of. */
export const leaveAtStart = perState((state) => leaveOf(state).filter(({ approved }) => approved));
