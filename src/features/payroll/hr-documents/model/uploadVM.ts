/*
 * Puts the upload form and its faults into words. One path turns the error and field faults of an
 * upload that came back into a single sentence. The other takes the form with an ordered fault
 * list and yields chips, a file line, one message per field and a banner. Both are pure apart from
 * the translation they get through the context.
 */
import { lookUp } from '@/core/feature/lookUp';
import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';

import type { LocalDocumentUpload } from '../data/documentsSource';
import { TITLE_MAX, UPLOAD_CATEGORIES, type UploadError, type UploadField, type UploadForm } from '../data/upload';
import { sizeText } from './sizeText';

/** Why an upload came back. */
export function uploadErrorText(
  { t }: ViewContext,
  { error, fields }: Pick<LocalDocumentUpload, 'error' | 'fields'>,
): string {
  // The overall error and the field codes share one set, so a file fault gives the same sentence
  // wherever it was reported. The checks below run by rank: with both not_allowed on category and
  // file_size present, the first wins.
  const codes = new Set([error, ...fields.map(({ code }) => code)]);
  const anyOf = (...some: string[]) => some.some((code) => codes.has(code));
  // Field and code must match within one fault; an invalid title does not count as an invalid
  // file_id.
  const isAt = (name: string, fault: string) => fields.some(({ field, code }) => field === name && code === fault);
  if (error === 'not_allowed' || isAt('category', 'not_allowed')) return t('payroll.error_upload_not_allowed');
  if (anyOf('file_type', 'unsupported_type', 'mime_mismatch', 'type_mismatch')) return t('services.error_file_type');
  if (anyOf('file_size', 'too_large')) return t('services.error_file_size');
  return t(isAt('file_id', 'invalid') ? 'payroll.error_upload_file_invalid' : 'payroll.upload_couldnt_be_sent');
}

const ERROR_KEYS = {
  required: 'services.error_required',
  too_long: 'services.error_too_long',
  file_type: 'services.error_file_type',
  file_size: 'services.error_file_size',
  unreadable: 'services.error_file_unreadable',
  gone: 'services.error_file_gone',
} as const;

/** Of several faults of a field the first is shown. */
export function uploadFormVM(ctx: ViewContext, form: UploadForm, faults: readonly UploadError[]) {
  const { t } = ctx;
  const errors: Partial<Record<UploadField, string>> = {};
  for (const { field, code } of faults) {
    const key = field === 'file' && code === 'required' ? 'payroll.add_the_file' : lookUp(ERROR_KEYS, code);
    // The assignment only fills an empty slot, so list order decides: for title with too_long and
    // then required, too_long stays. A code without an entry falls back to the general invalid
    // text.
    errors[field] ??= t(key ?? 'services.error_invalid', { max: TITLE_MAX });
  }
  // Counts fields, not faults: two faults on title and one on file make 2.
  const count = Object.keys(errors).length;
  // A newly picked file wins over the one kept from the earlier upload.
  const file = form.file ?? form.kept;
  return {
    chips: UPLOAD_CATEGORIES.map((value) => ({
      value,
      label: t(`payroll.${value}`),
      selected: value === form.category,
    })),
    file: file && (joined(isolateText(file.name ?? ''), sizeText(ctx, file.size)) ?? t('payroll.file')),
    errors,
    banner: count > 0 ? t('services.cant_send_yet_check_fields', { count }) : null,
  };
}

export type UploadFormVM = ReturnType<typeof uploadFormVM>;
