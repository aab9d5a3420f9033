/*
 * Joins the routes for papers, signatures, letters and the team month into one area, and seeds it
 * with four signed papers numbered 203 to 206. sign carries a request from draft to approval in
 * one go: it fills in the decisions, ties the signature to it, publishes it and enters it in the
 * register. It does not go through submit, so no approver is asked. The days are reckoned from the
 * clock of the state, which keeps the samples recent. The addReceipt control puts odd receipts
 * behind an existing request.
 */
import type { Area, Json, State } from '../area';
import { addMonths, spanOf, workdayFrom } from '../company/calendar';
import { storeFile } from '../core/files';
import { samplePdf } from '../core/samplePdf';
import { samplePhoto } from '../core/samplePhoto';
import { type Person, isHr, isOwner, personOf } from '../people';
import { dayAt, monthAt } from '../sampleTime';
import { letterRoutes } from './letter';
import { paperRoutes } from './papers';
import { registerApproval } from './register';
import { approversOf, draftOf, type NewRequest, publish, requestsOf } from './request';
import { titleOf } from './requestTitle';
import { LOCKED_PDF, PROTECTED_PDF, TAXI_JPEG } from './sampleReceipts';
import { signatureRoutes, signaturesOf, signedWith } from './signature';
import { teamMonthRoutes } from './teamMonth';

const DAY_MS = 86_400_000;

/** A request that the owner has signed on that day, or just now when the day is not over. It tells nobody. */
function sign(state: State, requester: Person, wanted: Omit<NewRequest, 'steps'>, no: string, day: string): void {
  // Noon in Baghdad on that day, but not later than now: run at nine in the morning of the same
  // day, the paper is stamped nine. The request counts as submitted 24 hours earlier.
  const at = Math.min(Date.parse(`${day}T12:00:00+03:00`), state.now());
  const draft = draftOf(state, requester, { ...wanted, steps: ['manager', 'owner'] }, at - DAY_MS);
  const decided_at = new Date(at).toISOString();
  // The first approver found stands for each step, and all steps carry the same time. Steps that
  // only the requester could decide were already dropped by draftOf.
  const route = draft.route.map((step) => {
    const [by] = approversOf(state, draft, step);
    return { ...step, decided_at, decided_by: by ? { employee_id: by.id, name: by.name } : null };
  });
  const by = route.at(-1)?.decided_by;
  // The last step is the one that signs. If its decider has no stored signature, the paper stays
  // approved but is printed without an image.
  const signature = signaturesOf(state).get(by?.employee_id ?? '');
  if (signature) signedWith(state).set(draft.id, signature);
  // The document id, for example signed-9100, is what the signed-documents route searches for.
  const detail = {
    ...draft.detail,
    document: { id: `signed-${draft.id}`, documentNo: no },
    history: [{ step: 'owner', by: by?.name, decision: 'approve', at: decided_at, signed: true, documentNo: no }],
  };
  // This is what adds the request to requestsOf. Draft ids come from the size of that map, so each
  // paper must be published before the next is drafted, or both would get the same id.
  publish(state, { ...draft, detail, route, status: 'approved', decided_at }, at);
  const subject = titleOf(draft)?.ar ?? '';
  registerApproval(state, { type: wanted.type, id: draft.id, subject, requester }, no, day);
}

/** Signed papers of this month and the last, so that there is something to look back on. */
function seed(state: State): void {
  const [now, last] = [monthAt(state), addMonths(monthAt(state), -1)];
  const leave = (from: string, to: string, working_days: number, reason: string) => ({
    type: 'leave',
    detail: { leave_type: 'annual', from, to, working_days, reason },
  });
  const claim = (day: string, amount: number, description: string, receipts: readonly string[]) => ({
    type: 'reimbursement',
    title: { ar: 'كشف سفر', en: 'Travel claim' },
    detail: {
      category: 'travel',
      amount: { amount, currency: 'IQD' },
      incurred_on: day,
      description,
      receipt_file_ids: receipts,
    },
  });
  const receipt = (id: string, mime: string, bytes: Buffer) => {
    // The two readers are the employees whose requests are signed below.
    storeFile(state, { id, mime, bytes, readers: [1020, 1025] });
    return id;
  };
  // The form feed starts a second page, so this one receipt adds two pages to its document.
  const hotel = receipt('receipt-hotel', 'application/pdf', samplePdf('Hotel, first night\fHotel, second night'));
  const meal = receipt('receipt-meal', 'image/png', samplePhoto(1));
  const taxi = receipt('receipt-road', 'image/jpeg', TAXI_JPEG);
  const [mustafa, dina] = [personOf(state, 1020), personOf(state, 1025)];
  // The one-day leave takes the first workday of the month if that is already past, and otherwise
  // a workday counted from the 20th.
  const { from: first } = spanOf(now);
  // nobody more is away today, whatever day it is
  const start = workdayFrom(first) < dayAt(state) ? workdayFrom(first) : workdayFrom(`${now}-20`);
  // The order of these calls decides the ids, so numbers, ids and signing days all rise together.
  sign(state, dina, leave(`${last}-10`, `${last}-12`, 3, 'سفر مع العائلة'), '203', `${last}-05`);
  sign(
    state,
    mustafa,
    claim(`${last}-15`, 640_000, 'جرد مخزن البصرة، ليلتين', [taxi, meal, hotel]),
    '204',
    `${last}-18`,
  );
  sign(state, mustafa, leave(start, start, 1, 'مراجعة دائرة'), '205', `${last}-25`);
  // Signed on the first of this month. When that is today, the limit to the present time in sign
  // takes effect.
  sign(state, dina, claim(first, 520_000, 'زيارة أطباء أربيل', [taxi]), '206', first);
}

/**
 * Null bytes mean that the id is listed on the request but no file is stored under it.
 */
const KINDS: Readonly<Record<string, readonly [mime: string, bytes: Buffer | null]>> = {
  protected: ['application/pdf', PROTECTED_PDF],
  locked: ['application/pdf', LOCKED_PDF],
  gif: ['image/gif', Buffer.from('R0lGODlhAQABAAAAACwAAAAAAQABAAACAkQBADs=', 'base64')],
  dead: ['application/pdf', null],
};

/** What the owner signs, and what comes of it. */
export const papersArea: Area = {
  name: 'papers',
  routes: [...paperRoutes, ...signatureRoutes, ...letterRoutes, ...teamMonthRoutes],
  capabilities: (person) => (isHr(person) || isOwner(person) ? ['hr.documents'] : []),
  seed,
  controls: {
    /** One more receipt behind a request: {id, kind: protected | locked | gif | dead}. */
    addReceipt(state, { id, kind }: Json) {
      const request = requestsOf(state).get(String(id));
      // An unknown kind leaves mime undefined and so throws below, while null bytes are a proper
      // kind and pass.
      const [mime, bytes] = KINDS[String(kind)] ?? [];
      if (!request || !mime) throw new Error(`no request ${String(id)}, or no receipt of the kind ${String(kind)}`);
      const file = `receipt-${String(kind)}`;
      // The file starts without readers; publish then shares it with the approvers that it
      // reaches. The id depends on the kind alone, so adding a kind twice lists the same file
      // twice.
      if (bytes) storeFile(state, { id: file, mime, bytes, readers: [] });
      const before = (request.detail['receipt_file_ids'] ?? []) as readonly string[];
      publish(state, { ...request, detail: { ...request.detail, receipt_file_ids: [...before, file] } });
    },
  },
};
