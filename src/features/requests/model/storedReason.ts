/*
 * Turns what the outbox kept of a refused request into one sentence for pages outside the form.
 * Two cases are told from the row itself; otherwise the stored conflict goes through the same
 * error code as the form of its type, which gives a banner and texts by field. The first field's
 * text wins and gets the field's name in front, and the banner serves when no field has a text.
 */
import { lookUp } from '@/core/feature/lookUp';
import { parseFieldErrors } from '@/core/feature/refusal';
import { serverText, tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import type { ErrorsView } from '../data/formErrors';
import { errorsVM } from '../data/leave';
import { hasLostFile, isFiledAlready, type LocalRequestRow } from '../data/localRequests';
import { refusedClaimVM } from './claimFormVM';
import { hrErrorsVM, hrFieldErrors } from './hrFormVM';
import { invoiceErrorsVM, invoiceFieldErrors } from './invoiceFormVM';

/** Away from its form, "This is needed" says nothing without the name of the field. */
const FIELD_NAMES: Readonly<Record<string, TextKey | undefined>> = {
  details: 'services.your_note',
  medical: 'services.medical_report',
  photos: 'services.photos_title',
  special_reason: 'services.occasion',
  long_reason: 'services.reason',
  client_id: 'services.claim_client',
  explanation: 'services.your_note',
  body: 'services.details',
  addressed_to: 'services.addressed_to',
  letter_language: 'services.language',
  passport_number: 'services.work_cert_passport_number',
  passport_issued_on: 'services.work_cert_passport_issued',
  passport_expires_on: 'services.work_cert_passport_expires',
  passport_photo: 'services.work_cert_passport_photo',
};
/** Other forms call other things by these names. */
const INVOICE_NAMES: typeof FIELD_NAMES = {
  client: 'services.rd_client',
  invoice_no: 'services.rd_invoice_no',
  date: 'services.rd_invoice_date',
  lines: 'osi.pieces',
  photos: 'osi.photos',
  note: 'services.your_note',
};

function refusalVM(ctx: ViewContext, { type, conflict }: LocalRequestRow): ErrorsView {
  // A claim hands over the whole conflict and not just its field errors, because the amount and
  // the limit stand beside them.
  if (type === 'reimbursement.create') return refusedClaimVM(ctx, conflict);
  const errors = parseFieldErrors(conflict);
  if (type === 'outside_invoice.create') return invoiceErrorsVM(ctx, invoiceFieldErrors(errors));
  // Leaves, and any type not named above, end up here with their first error only.
  return type === 'hr_request.create' ? hrErrorsVM(ctx, hrFieldErrors(errors)) : errorsVM(ctx, errors.slice(0, 1));
}

/** Why a request came back; null when nobody has said more than that it did. */
export function storedReason(ctx: ViewContext, row: LocalRequestRow): string | null {
  // These two come first because their reason is in the row itself, not in field errors.
  if (isFiledAlready(row)) return tx(ctx, 'services.error_filed_already');
  if (hasLostFile(row)) return tx(ctx, 'services.error_file_gone');
  const { banner, byField } = refusalVM(ctx, row);
  // With no field errors the name is empty and `text` undefined, so the next line falls back to
  // the banner.
  const [name = '', text] = Object.entries(byField)[0] ?? [];
  if (!text) return banner;
  const names = row.type === 'outside_invoice.create' ? INVOICE_NAMES : FIELD_NAMES;
  // Names missing from the table are tried as claim fields: `category` becomes
  // `services.claim_category`. If that gives no name either, the text stands alone.
  const field = serverText(ctx, lookUp(names, name) ?? `services.claim_${name}`);
  return (field && tx(ctx, 'services.field_error', { field, text })) || text;
}
