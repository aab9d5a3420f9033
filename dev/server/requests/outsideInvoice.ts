/*
 * Takes in invoices for sales made outside the channel and serves the two lists that such an
 * invoice is filled from. The GET routes offer clients and products, the latter with the caller's
 * target for a month. createOutsideInvoice has faultsIn check the whole payload first, then
 * enriches the lines and hands the request to submit with a single manager step. Each check
 * returns a list of field errors, empty when nothing is wrong, so all of them reach the sender in
 * one answer.
 */
import {
  INVOICE_CLIENT_MAX,
  INVOICE_LINES_MAX,
  INVOICE_NO_MAX,
  INVOICE_NOTE_MAX,
  INVOICE_PHOTOS_MAX,
  PIECES_MAX,
} from '../../../src/features/requests/data/limits';
import type { Change, ChangeResult, Json, Route, State } from '../area';
import { sum } from '../company/by';
import { monthOf } from '../company/calendar';
import { clientOf } from '../company/clients';
import { PROVINCES } from '../company/places';
import { productsOf } from '../company/products';
import { targetOf } from '../company/targets';
import { fault, type FieldError, refuseFields } from '../http/refuse';
import { signedIn } from '../http/route';
import { served } from '../http/served';
import type { Person } from '../people';
import { dayAt, monthAt } from '../sampleTime';
import { clientsFor } from './clientPick';
import { receiptFault } from './receipts';
import { ownView, submit } from './request';

export const OUTSIDE_INVOICE = 'outside_invoice.create';

/**
 * Fixed width and leading zeros let days be compared as plain text: '2024-09-30' sorts before
 * '2024-10-01'.
 */
const DAY = /^\d{4}-\d{2}-\d{2}$/;
/** The rows of one search. */
const MOST = 60;

/**
 * A missing value, a non-string and a text of blanks all become '', so the checks below treat them
 * alike.
 */
const textOf = (value: unknown) => (typeof value === 'string' ? value.trim() : '');
const linesOf = (value: unknown): readonly Json[] => (Array.isArray(value) ? (value as readonly Json[]) : []);

export const outsideInvoiceRoutes: readonly Route[] = [
  served(
    'outside_invoice_clients.view',
    signedIn('GET', '/sales/outside-invoices/clients', ({ state, query, caller: { person } }) => {
      // Doctors are dropped before the cut to MOST, so they take no place from the clients that
      // can be chosen.
      const found = clientsFor(state, person, query.get('q') ?? '').filter(({ kind }) => kind !== 'doctor');
      // A null depot marks a client that is not on vendaro: it gets no vendaro_name, and
      // on_vendaro is false.
      const items = found.slice(0, MOST).map(({ id, name, arabic_name, province_code, depot }) => ({
        id,
        name: arabic_name ?? name,
        name_en: name,
        vendaro_name: depot === null ? null : name,
        province: PROVINCES[province_code][person.language],
        on_vendaro: depot !== null,
      }));
      return { body: { items } };
    }),
  ),
  served(
    'outside_invoice_products.view',
    signedIn('GET', '/sales/outside-invoices/products', ({ state, query, caller: { person } }) => {
      // Without a month in the query the current one is used, and the answer names the period that
      // its targets belong to.
      const period = query.get('month') ?? monthAt(state);
      const items = productsOf(person.brands).map(({ brand, sku, name }) => {
        // A product without a target and one with a target of zero look the same: 0 pieces and
        // has_target false.
        const pieces = targetOf(state, person, sku, period)?.pieces ?? 0;
        return { brand_id: brand, sku_code: sku, name, target_pieces: pieces, has_target: pieces > 0 };
      });
      return { body: { period, items } };
    }),
  ),
];

function dateFaults(value: unknown, state: State): readonly FieldError[] {
  const day = textOf(value);
  // The early return matters, as the comparisons below only hold for text of this shape.
  if (!DAY.test(day)) return [{ field: 'date', code: day ? 'invalid' : 'required' }];
  if (day > dayAt(state)) return [{ field: 'date', code: 'in_future' }];
  // the figures of a month are settled in the month after it
  return fault(monthOf(day) < monthAt(state, -1), 'decision', 'month_closed');
}

function lineFaults(lines: readonly Json[], caller: Person): readonly FieldError[] {
  const known = new Set(productsOf(caller.brands).map(({ sku }) => sku));
  // Number.isInteger does not convert, so the string '5' fails. The range is 1 up to and including
  // PIECES_MAX.
  const isCount = (pieces: unknown) => Number.isInteger(pieces) && Number(pieces) > 0 && Number(pieces) <= PIECES_MAX;
  // On an empty list every() is true, so only 'required' is reported. Each check speaks for the
  // whole list and does not say which line is wrong.
  return [
    ...fault(lines.length === 0, 'lines', 'required'),
    ...fault(lines.length > INVOICE_LINES_MAX, 'lines', 'too_many'),
    ...fault(!lines.every(({ pieces }) => isCount(pieces)), 'lines', 'invalid_pieces'),
    ...fault(!lines.every((line) => known.has(textOf(line['sku_code']))), 'lines', 'not_allowed'),
  ];
}

function faultsIn(payload: Json, caller: Person, state: State): readonly FieldError[] {
  const { crm_client_id: client, receipt_file_ids: photos } = payload;
  // Only the client name is required of these three. The errors use other names than the payload:
  // client_name is reported as 'client' and description as 'note'.
  const [name, no, note] = ['client_name', 'invoice_no', 'description'].map((member) => textOf(payload[member]));
  // receiptFault gives the first problem as a code, or null. An empty list is a problem too, so an
  // invoice needs at least one photo.
  const photoFault = receiptFault(photos, INVOICE_PHOTOS_MAX, caller, state);
  return [
    ...fault(caller.level !== 'rep', 'employee', 'not_allowed'),
    ...fault(!name, 'client', 'required'),
    ...fault(name && name.length > INVOICE_CLIENT_MAX, 'client', 'too_long'),
    ...fault(client && !clientOf(state, textOf(client)), 'client', 'not_found'),
    ...fault(no && no.length > INVOICE_NO_MAX, 'invoice_no', 'too_long'),
    ...dateFaults(payload['invoice_date'], state),
    ...lineFaults(linesOf(payload['lines']), caller),
    ...fault(photoFault, 'photos', photoFault ?? ''),
    ...fault(note && note.length > INVOICE_NOTE_MAX, 'note', 'too_long'),
  ];
}

/** A sale that went past the channel. It counts towards the target once it is approved. */
export function createOutsideInvoice({ payload }: Change, caller: Person, state: State): ChangeResult {
  const faults = faultsIn(payload, caller, state);
  // Nothing returns after this call, so stopping before submit depends on refuseFields throwing.
  if (faults.length > 0) refuseFields(faults);
  const names = new Map(productsOf(caller.brands).map(({ sku, name }) => [sku, name[caller.language]]));
  // The product name is written last, in the caller's language, and so replaces a product_name
  // that came with the line.
  const lines = linesOf(payload['lines']).map((line) =>
    Object.assign({}, line, { product_name: names.get(textOf(line['sku_code'])) }),
  );
  // The step names who is asked. managerFor leaves this type with a supervisor or team leader, so
  // the direct manager's role is enough to tell.
  const above = state.people.get(caller.manager ?? '')?.role;
  // The computed members stand after the payload and win over members of the same name in it. When
  // nobody but the requester could decide the manager step, draftOf drops it and the request is
  // approved at once.
  const request = submit(state, caller, {
    type: 'outside_invoice',
    detail: {
      ...payload,
      lines,
      total_pieces: sum(lines, ({ pieces }: Json) => Number(pieces)),
      step: above === 'country_manager' ? 'country_manager' : 'supervisor',
    },
    steps: ['manager'],
  });
  const { id, version, status } = request;
  return { id, version, status, data: ownView(state, request) };
}
