/*
 * Keeps an outside invoice as a draft of typed text, decides whether it may go out, and turns it
 * into the payload and back. Pieces stay text until invoiceLines reads them, and both checkInvoice
 * and invoicePayload use that function, so the lines that are counted are the lines that are sent.
 * The functions change no draft in place: addPhoto returns a new one. sendInvoice checks nothing
 * itself, so a caller has to run checkInvoice first, with the same products. invoiceFromLocal goes
 * the other way and rebuilds a draft from a stored request.
 */
import { type AttachedFile, fileError } from '@/core/feature/fileError';
import { listOf, numberOf, recordOf, textOf } from '@/core/feature/parse';
import { baghdadDay, isRealDate } from '@/core/format/days';
import { readWhole } from '@/core/format/typed';
import type { InvalidField } from '@/core/sync/pull/readState';

import type { ReceiptError } from './claim';
import { when } from './formErrors';
import { type FormAttachment, keptFiles, newFile, outgoing } from './formFiles';
import { type ProductOption, productKey } from './invoiceProducts';
import {
  INVOICE_CLIENT_MAX,
  INVOICE_LINES_MAX,
  INVOICE_NO_MAX,
  INVOICE_NOTE_MAX,
  INVOICE_PHOTOS_MAX,
  PIECES_MAX,
} from './limits';
import type { LocalRequestRow } from './localRequests';
import type { EditTarget, Sender, SendResult } from './requestSender';

/** A sale outside the ordering channel as its form has it. */
export interface InvoiceDraft {
  readonly clientName: string;
  /** Null: the name was typed. */
  readonly crmClientId: string | null;
  readonly pharmacyId: string | null;
  readonly invoiceNo: string;
  readonly invoiceDate: string | null;
  /** As typed, by `productKey`. */
  readonly pieces: Readonly<Record<string, string>>;
  readonly note: string;
  readonly photos: readonly FormAttachment[];
}

/**
 * Fails checkInvoice on client, date, lines and photos, the four things an invoice cannot go
 * without.
 */
export const EMPTY_INVOICE: InvoiceDraft = {
  clientName: '',
  crmClientId: null,
  pharmacyId: null,
  invoiceNo: '',
  invoiceDate: null,
  pieces: {},
  note: '',
  photos: [],
};

const latestInvoiceDate = (now: number): string => baghdadDay(now);

/** Null for what is no number of pieces. */
export function piecesValue(text: string): number | null {
  // PIECES_MAX itself still passes. So does 0, which is a valid entry but gives no line.
  const pieces = readWhole(text);
  return pieces !== null && pieces <= PIECES_MAX ? pieces : null;
}

export function addPhoto(
  draft: InvoiceDraft,
  file: AttachedFile,
): { readonly draft: InvoiceDraft; readonly error: ReceiptError | null } {
  const { photos } = draft;
  // Comes first, so a full form answers file_count even for a photo that it already has.
  if (photos.length >= INVOICE_PHOTOS_MAX) return { draft, error: 'file_count' };
  if (photos.some((each) => each.kind === 'new' && each.file.uri === file.uri)) return { draft, error: 'duplicate' };
  const error = fileError(file);
  return error ? { draft, error } : { draft: { ...draft, photos: [...photos, newFile(file)] }, error };
}

/** The lines of the invoice: products without pieces have none. */
const invoiceLines = ({ pieces }: InvoiceDraft, products: readonly ProductOption[]) =>
  products.flatMap(({ key, brandId, skuCode }) => {
    // Null and 0 both end as no line: with '12' for one product and '0' for another, one line with
    // 12 goes out. Pieces under a key that `products` lacks are left out as well.
    const count = piecesValue(pieces[key] ?? '');
    return count ? [{ brand_id: brandId, sku_code: skuCode, pieces: count }] : [];
  });

function lineErrors(draft: InvoiceDraft, products: readonly ProductOption[]): InvalidField[] {
  const isWrong = ({ key }: ProductOption) => {
    const text = draft.pieces[key]?.trim();
    return Boolean(text) && piecesValue(text ?? '') === null;
  };
  // Has to come before the count, because invoiceLines skips text that is no number: a lone 'abc'
  // would otherwise be reported as required. Blank text is not wrong.
  if (products.some(isWrong)) return [{ field: 'lines', code: 'invalid_pieces' }];
  const { length } = invoiceLines(draft, products);
  return [...when('lines', 'required', length === 0), ...when('lines', 'too_many', length > INVOICE_LINES_MAX)];
}

function dateErrors(day: string | null, now: number): InvalidField[] {
  // One error at most: the later tests need a day, and the text comparison at the end needs a real
  // one in YYYY-MM-DD form. Today passes, tomorrow is in_future.
  if (!day) return [{ field: 'date', code: 'required' }];
  if (!isRealDate(day)) return [{ field: 'date', code: 'invalid' }];
  return when('date', 'in_future', day > latestInvoiceDate(now));
}

/** What keeps an invoice from being sent. `products`: all that the form shows. */
export function checkInvoice(
  draft: InvoiceDraft,
  now: number,
  products: readonly ProductOption[],
): readonly InvalidField[] {
  // Measured trimmed, as invoicePayload sends them, so a client name of spaces counts as missing.
  const [client, no] = [draft.clientName.trim(), draft.invoiceNo.trim()];
  return [
    ...when('client', 'required', !client),
    ...when('client', 'too_long', client.length > INVOICE_CLIENT_MAX),
    ...when('invoice_no', 'too_long', no.length > INVOICE_NO_MAX),
    ...dateErrors(draft.invoiceDate, now),
    ...lineErrors(draft, products),
    ...when('photos', 'required', draft.photos.length === 0),
    ...when('photos', 'file_count', draft.photos.length > INVOICE_PHOTOS_MAX),
    ...when('note', 'too_long', draft.note.length > INVOICE_NOTE_MAX),
  ];
}

/** What the server gets. The ids of the photos are added when they are there. */
export const invoicePayload = (draft: InvoiceDraft, products: readonly ProductOption[]) => ({
  client_name: draft.clientName.trim(),
  crm_client_id: draft.crmClientId,
  pharmacy_id: draft.pharmacyId,
  invoice_no: draft.invoiceNo.trim() || null,
  invoice_date: draft.invoiceDate,
  description: draft.note.trim() || null,
  lines: invoiceLines(draft, products),
});

function typedLine(line: unknown): { readonly key: string; readonly text: string } | null {
  // Rounds because the form takes whole pieces: a stored 11.6 comes back as '12'. The key has to
  // come from productKey, or the text would not be found beside its product.
  const { brand_id, sku_code, pieces } = recordOf(line);
  const [brand, sku, count] = [textOf(brand_id), textOf(sku_code), numberOf(pieces)];
  return brand && sku && count !== null ? { key: productKey(brand, sku), text: String(Math.round(count)) } : null;
}

/** The form of an invoice that the server does not have, to correct it. */
export function invoiceFromLocal(row: LocalRequestRow): InvoiceDraft {
  // The body is untyped, so each value is read by name. If a product has two lines, the pieces of
  // the last one stay.
  const { body } = row;
  const text = (name: string) => textOf(body[name]);
  return {
    clientName: text('client_name') ?? '',
    crmClientId: text('crm_client_id'),
    pharmacyId: text('pharmacy_id'),
    invoiceNo: text('invoice_no') ?? '',
    invoiceDate: text('invoice_date'),
    pieces: Object.fromEntries(listOf(body['lines'], typedLine).map((line) => [line.key, line.text])),
    note: text('description') ?? '',
    photos: keptFiles(row),
  };
}

export const sendInvoice = (
  sender: Sender,
  draft: InvoiceDraft,
  products: readonly ProductOption[],
  edit: EditTarget | null = null,
): SendResult =>
  sender.send(
    {
      type: 'outside_invoice.create',
      payload: invoicePayload(draft, products),
      ...outgoing(draft.photos, 'receipt'),
    },
    edit,
  );
