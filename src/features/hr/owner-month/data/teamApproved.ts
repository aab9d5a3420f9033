/*
 * Turns an untyped answer about a team's month into checked values. Leave and claim rows both
 * start from `approvedOf`, which reads the common fields and gives null for a row without an id;
 * each then adds its own fields.
 */
import { dayOf, isRecord, listOf, moneyOf, numberOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import { periodParts } from '@/core/format/periods';

/**
 * Accepts the number under either spelling, the one with the underscore first. A paper may lack a
 * number but not an id.
 */
function paperOf(value: unknown) {
  const paper = recordOf(value);
  const id = textOf(paper['id']);
  return id ? { id, documentNo: textOf(paper['document_no'] ?? paper['documentNo']) } : null;
}

function approvedOf(value: unknown) {
  const row = recordOf(value);
  const id = textOf(row['id']);
  if (!id) return null;
  const { requester, history } = row;
  // The requester may be a record with a `name` or the name itself; both end up the same. A
  // history that is no list becomes an empty one.
  return {
    id,
    requester: wordsOf(isRecord(requester) && 'name' in requester ? requester['name'] : requester),
    title: wordsOf(row['title']),
    history: Array.isArray(history) ? history.filter(isRecord) : [],
    document: paperOf(row['document']),
  };
}

function leaveOf(value: unknown) {
  const { from, to, working_days: days } = recordOf(value);
  const row = approvedOf(value);
  return row && { ...row, from: dayOf(from), to: dayOf(to), working_days: numberOf(days) };
}

function claimOf(value: unknown) {
  const { amount, incurred_on: day } = recordOf(value);
  const row = approvedOf(value);
  return row && { ...row, amount: moneyOf(amount), incurred_on: dayOf(day) };
}

/** What was approved for a team in one month. Null for an answer that names no month. */
export function parseTeamApproved(body: unknown) {
  const { month, members, leave, claims } = recordOf(body);
  const period = textOf(month);
  // A month that does not parse as a period rejects the whole answer, whatever else it holds.
  if (!period || !periodParts(period)) return null;
  return {
    month: period,
    members: numberOf(members) ?? 0,
    leave: listOf(leave, leaveOf),
    /** Null when the employee may not see claims; an empty list when there were none. */
    claims: Array.isArray(claims) ? listOf(claims, claimOf) : null,
  };
}

export type TeamApproved = NonNullable<ReturnType<typeof parseTeamApproved>>;
