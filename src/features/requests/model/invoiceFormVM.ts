/*
 * Turns what is wrong with an outside invoice into texts for its form. invoiceFieldErrors moves
 * the server's refusal of a settled month to the date field, where invoiceErrorsVM can show it. An
 * error that bars the employee from such invoices belongs to no field, so it takes over the
 * banner.
 */
import { lookUp } from '@/core/feature/lookUp';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { InvalidField } from '@/core/sync/pull/readState';

import { type ErrorsView, type FieldCodes, fieldErrorsVM } from '../data/formErrors';
import {
  INVOICE_CLIENT_MAX,
  INVOICE_LINES_MAX,
  INVOICE_NO_MAX,
  INVOICE_NOTE_MAX,
  INVOICE_PHOTOS_MAX,
} from '../data/limits';

/**
 * `month_closed` is listed under `date` alone, so it has to arrive under that field.
 */
const SHOWN: FieldCodes = {
  client: ['required', 'too_long', 'not_found'],
  invoice_no: ['too_long'],
  date: ['required', 'invalid', 'in_future', 'month_closed'],
  lines: ['required', 'invalid_pieces', 'too_many', 'not_allowed'],
  photos: ['required', 'file_count', 'not_found'],
  note: ['too_long'],
};

const ERROR_KEYS: Readonly<Record<string, TextKey | undefined>> = {
  required: 'services.error_required',
  too_long: 'services.error_too_long',
  file_count: 'services.error_file_count',
  in_future: 'osi.error_in_future',
  month_closed: 'osi.error_month_closed',
  invalid_pieces: 'osi.error_pieces',
  too_many: 'osi.error_too_many',
  not_allowed: 'osi.error_product',
};
/**
 * For lines and photos the limit is a number of entries. A field without an entry, such as `date`,
 * passes undefined as `max`.
 */
const LONGEST: Readonly<Record<string, number | undefined>> = {
  client: INVOICE_CLIENT_MAX,
  invoice_no: INVOICE_NO_MAX,
  lines: INVOICE_LINES_MAX,
  photos: INVOICE_PHOTOS_MAX,
  note: INVOICE_NOTE_MAX,
};

function textFor(ctx: ViewContext, { field, code }: InvalidField): string | null {
  // The code alone does not say what is gone, a client or a file, so it is settled by the field
  // before the table is asked.
  if (code === 'not_found')
    return ctx.t(field === 'client' ? 'osi.error_pharmacy_not_found' : 'services.error_file_gone');
  return tx(ctx, lookUp(ERROR_KEYS, code) ?? 'services.error_invalid', { max: lookUp(LONGEST, field) });
}

const isNotForMe = ({ field, code }: InvalidField): boolean => field === 'employee' && code === 'not_allowed';

/** The texts of what is wrong with an outside invoice, whether the phone or the server has found it. */
export function invoiceErrorsVM(ctx: ViewContext, errors: readonly InvalidField[]): ErrorsView {
  // Taken out first, so that the shorter list shows there was one. The other errors keep their
  // places in the form beneath the banner.
  const others = errors.filter((error) => !isNotForMe(error));
  const view = fieldErrorsVM(ctx, others, SHOWN, (error) => textFor(ctx, error), 'osi.couldnt_be_sent');
  return others.length < errors.length ? { ...view, banner: ctx.t('osi.not_for_you') } : view;
}

/** The server refuses the decision on a month that is settled; the form has its day. */
export const invoiceFieldErrors = (errors: readonly InvalidField[]): readonly InvalidField[] =>
  errors.map((error) =>
    error.field === 'decision' && error.code === 'month_closed' ? { field: 'date', code: error.code } : error,
  );
