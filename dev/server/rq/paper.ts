/*
 * Puts together what is printed of an approved request: its number, the approver and the requester
 * with their signatures, a stamp and the request's details. The images go in as data URLs, so
 * whoever prints it has no further file to load.
 */
import type { Json, State } from '../area';
import { refuse } from '../http/refuse';
import type { Person } from '../people';
import { signaturesOf } from '../requests/signature';
import { type Asked, detailOf } from './family';

const STAMP = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96" fill="none" stroke="#1d3f8f"><circle cx="48" cy="48" r="45" stroke-width="2.5"/><circle cx="48" cy="48" r="33"/><path d="M26 37h44M26 59h44" stroke-width="1.5"/><text x="48" y="52" font-family="sans-serif" font-size="12" font-weight="700" text-anchor="middle" fill="#1d3f8f" stroke="none">TARVO</text></svg>`;

function signatureOf(state: State, employee: string | null): string | null {
  const saved = signaturesOf(state).get(employee ?? '');
  return saved ? `data:${saved.mime};base64,${saved.image_base64}` : null;
}

/** What is printed of a request, once it was approved. */
export function paperOf(state: State, asked: Asked, caller: Person): Json {
  // Pending requests and those that ended otherwise have no paper.
  if (asked.status !== 'approved') return refuse(404, 'not_found');
  const requester = state.people.get(asked.by);
  const approver = state.people.get(asked.decided_by ?? '')?.name.ar ?? null;
  // Request 5 of the path inc, asked in 2025, gets the number INC/2025/5; the year is that of
  // asking, not of the decision.
  return {
    number: `${asked.kind.path.toUpperCase()}/${asked.at.slice(0, 4)}/${asked.id}`,
    approver,
    approver_full: approver,
    signature: signatureOf(state, asked.decided_by),
    requester_signature: signatureOf(state, asked.by),
    requester: requester && { name: requester.name.ar, title: requester.job.ar },
    stamp: `data:image/svg+xml;base64,${Buffer.from(STAMP).toString('base64')}`,
    request: detailOf(state, asked, caller),
  };
}
