/*
 * Turns approved requests into printable Arabic pages, together with links to their receipts. One
 * route finds the request by kind and id, the other by the id of its signed document; both end in
 * paperOf, which checks status and reader before pageOf writes the HTML. The document number is
 * what tells the two papers apart. The receipts are not part of the page: they go out as a list
 * beside it.
 */
import type { Answer, Ask, Json, State } from '../area';
import { filesOf, makeLink } from '../core/files';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { type Person, isHr, isOwner } from '../people';
import { type Request, requestsOf } from './request';
import { titleOf } from './requestTitle';
import { signedWith } from './signature';

/**
 * Maps the word in the address to a request type. An unknown word matches no request and ends in
 * the 404 of paperOf.
 */
const KINDS: Readonly<Record<string, string>> = { leave: 'leave', claim: 'reimbursement' };
const STEPS = { manager: 'المدير المباشر', hr: 'الموارد البشرية', owner: 'الإدارة' } as const;

/**
 * One pass over the text, so the & of a new reference is not escaped again: '<' becomes '&#60;'
 * and '&' becomes '&#38;'.
 */
const escaped = (text: string) => text.replaceAll(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);
const textOf = (value: unknown) => (typeof value === 'string' || typeof value === 'number' ? String(value) : '');
const recordOf = (value: unknown): Json => (typeof value === 'object' && value !== null ? (value as Json) : {});
/**
 * The Swedish locale writes the date as year-month-day with a 24-hour time, whatever the locale of
 * the server.
 */
const BAGHDAD = new Intl.DateTimeFormat('sv', { timeZone: 'Asia/Baghdad', dateStyle: 'short', timeStyle: 'short' });

/**
 * bdi keeps the direction of each value to itself, so dates and Latin text do not get reordered
 * within the right-to-left page.
 */
const line = (cells: readonly string[]) =>
  `<tr>${cells.map((cell) => `<td><bdi>${escaped(cell)}</bdi></td>`).join('')}</tr>`;

function pageOf(state: State, request: Request, heading: string): string {
  const { requester, detail, route } = request;
  // Looked up by request and not by signer, so the page shows what was recorded at the signing.
  // Without an entry the image is left out.
  const signature = signedWith(state).get(request.id);
  const dinars = recordOf(detail['amount'])['amount'];
  // One list serves both kinds: a member that the detail lacks gives '' and its row is filtered
  // away. So a leave shows no amount, and a claim no first or last day.
  const facts = [
    ['الموظف', state.people.get(requester)?.name.ar ?? ''],
    ['الطلب', titleOf(request)?.ar ?? ''],
    ['من', textOf(detail['from'])],
    ['إلى', textOf(detail['to'])],
    ['أيام العمل', textOf(detail['working_days'])],
    ['المبلغ بالدينار', typeof dinars === 'number' ? dinars.toLocaleString('en') : ''],
    ['يوم الصرف', textOf(detail['incurred_on'])],
    ['ملاحظة', textOf(detail['description'] ?? detail['reason'])],
  ].filter(([, value]) => value);
  const approvals = route.map(({ step, decided_by: by, decided_at: at }) => [
    STEPS[step],
    by?.name.ar ?? '',
    at ? BAGHDAD.format(new Date(at)) : '',
  ]);
  return `<!doctype html><html lang="ar" dir="rtl"><head><meta charset="utf-8"><style>
body { font: 14pt sans-serif } table { width: 100%; border-collapse: collapse }
td { border: 1px solid #999; padding: 8pt } td:first-child { width: 30%; background: #f3f1ec }
</style></head><body><h1>${escaped(heading)}</h1><table>${facts.map(line).join('')}</table>
<h2>الموافقات</h2><table>${approvals.map(line).join('')}</table>
${signature ? `<img height="90" alt="" src="data:${signature.mime};base64,${signature.image_base64}">` : ''}</body></html>`;
}

/**
 * An approver gets in by having decided a step of this request; being able to decide one is not
 * enough.
 */
const mayRead = ({ requester, route }: Request, person: Person) =>
  requester === person.id ||
  isOwner(person) ||
  isHr(person) ||
  route.some(({ decided_by: by }) => by?.employee_id === person.id);

function paperOf(ask: Ask, request: Request | undefined, reader: Person, no: string | null): Answer {
  // A missing request, one not yet approved and one that the reader may not see get the same
  // answer. Below, an empty number counts as none, just like null.
  if (request?.status !== 'approved' || !mayRead(request, reader)) return refuse(404, 'not_found');
  const ids = request.detail['receipt_file_ids'];
  const receiptOf = (id: unknown) => {
    const file = filesOf(ask.state).get(String(id));
    // a file that is lost stays on the list, and its address leads nowhere
    return { url: makeLink(ask, String(id), 'download'), mime: file?.mime ?? 'application/pdf' };
  };
  return {
    body: {
      html: pageOf(ask.state, request, no ? `كتاب موافقة رقم ${no}` : 'محضر موافقة'),
      document: no ? { document_no: no } : null,
      file_name: `approval-${request.id}.pdf`,
      receipts: (Array.isArray(ids) ? ids : []).map(receiptOf),
    },
  };
}

/** The papers of approved requests, as pages that the phone prints. */
export const paperRoutes = [
  signedIn('GET', '/approval-records/:kind/:id', (ask, { kind, id }) => {
    const request = requestsOf(ask.state).get(id);
    return paperOf(ask, request?.type === KINDS[kind] ? request : undefined, ask.caller.person, null);
  }),
  signedIn('GET', '/signed-documents/:id', (ask, { id }) => {
    const documentOf = (request?: Request) => recordOf(request?.detail['document']);
    // The document id stands inside the detail, so the requests are searched one by one. Those
    // without a document give undefined, which equals no id.
    const request = [...requestsOf(ask.state).values()].find((each) => documentOf(each)['id'] === id);
    return paperOf(ask, request, ask.caller.person, textOf(documentOf(request)['documentNo']));
  }),
];
