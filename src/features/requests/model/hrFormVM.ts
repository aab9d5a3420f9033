import { tx, type ViewContext } from '@/core/format/viewContext';
import type { InvalidField } from '@/core/sync/readState';
import { personalRouteLine } from '@/features/inbox/quoteRoute';
import type { ChoiceOption } from '@/ui/shared/Chips';

import { type ErrorsView, type FieldCodes, fieldErrorsVM } from '../formErrors';
import { BONUS_CHANGE, type HrDraft, isBodyRequired, isLetter, WORK_CERTIFICATE } from '../hrRequest';
import { ADDRESSEE_MAX, HR_BODY_MAX, PASSPORT_NUMBER_MAX } from '../limits';
import { HR_KINDS, hrKindKey } from '../requestKinds';
import type { ServicesBootstrap } from '../requestsBootstrap';

/** What a new request can be for, and what its page is called. The other kinds come back from older requests only. */
const TITLES: Readonly<Record<string, string | undefined>> = {
  [WORK_CERTIFICATE]: 'requests.work_cert_title',
  data_correction: 'requests.data_title',
  other: 'requests.other_title',
};
/** Whether the form can be opened for that kind. */
export const isOfferedKind = (kind: string | null): boolean => kind !== null && Object.hasOwn(TITLES, kind);

export const hrTitle = ({ t }: ViewContext, kind: string | null): string => {
  if (!kind || !HR_KINDS.some((each) => each === kind)) return t('services.ask_hr');
  return t(TITLES[kind] ?? hrKindKey(kind));
};

function kindsVM(ctx: ViewContext, chosen: string | null): readonly ChoiceOption[] {
  return HR_KINDS.filter((kind) => kind !== BONUS_CHANGE && (isOfferedKind(kind) || kind === chosen)).flatMap(
    (value) => {
      const label = tx(ctx, hrKindKey(value));
      return label ? [{ value, label, selected: value === chosen }] : [];
    },
  );
}

function bodyVM(ctx: ViewContext, kind: string | null) {
  const isCorrection = kind === 'data_correction';
  return {
    label: ctx.t(isCorrection ? 'services.what_changed' : 'services.details'),
    required: isBodyRequired(kind) ? tx(ctx, 'services.required') : null,
    optional: tx(ctx, 'common.optional'),
    placeholder: isCorrection ? null : tx(ctx, 'services.anything_hr_should_know'),
  };
}

function letterVM(ctx: ViewContext, { kind, language }: HrDraft) {
  if (!isLetter(kind)) return null;
  const isCertificate = kind === WORK_CERTIFICATE;
  const languages = [
    { value: 'ar', label: ctx.t('services.letter_arabic'), selected: language === 'ar' },
    { value: 'en', label: ctx.t('services.letter_english'), selected: language === 'en' },
  ] as const;
  return {
    label: ctx.t(isCertificate ? 'services.work_cert_addressed_to' : 'services.addressed_to'),
    placeholder: ctx.t('services.e_g_a_bank_or_an_embassy'),
    languages,
    hint: isCertificate ? tx(ctx, 'services.work_cert_language_hint') : null,
  };
}

/** Who will handle the request. */
function routeLine(ctx: ViewContext, kind: string | null, services: ServicesBootstrap | null): string | null {
  if (kind === WORK_CERTIFICATE) return tx(ctx, 'common.hr');
  return personalRouteLine(ctx, services) ?? tx(ctx, 'services.who_handles_it_is_confirmed_when_sent');
}

/** What the form asks for. `isKindFixed`: the employee has chosen the kind before it opened. */
export const hrFormVM = (
  ctx: ViewContext,
  draft: HrDraft,
  services: ServicesBootstrap | null = null,
  isKindFixed = false,
) => ({
  kinds: draft.kind === BONUS_CHANGE || (isKindFixed && isOfferedKind(draft.kind)) ? null : kindsVM(ctx, draft.kind),
  body: bodyVM(ctx, draft.kind),
  letter: letterVM(ctx, draft),
  isCertificate: draft.kind === WORK_CERTIFICATE,
  route: routeLine(ctx, draft.kind, services),
});

const CHOICE = ['required', 'invalid', 'not_allowed'];
const TEXT = ['required', 'too_long', 'invalid'];
const SHOWN: FieldCodes = {
  kind: CHOICE,
  body: TEXT,
  addressed_to: TEXT,
  letter_language: CHOICE,
  passport_number: TEXT,
  passport_issued_on: ['required', 'invalid'],
  passport_expires_on: ['required', 'invalid'],
  passport_photo: ['not_found'],
  brand_ids: CHOICE,
  items: CHOICE,
  rows: CHOICE,
  starts_on: ['required', 'invalid'],
  invoice_current: ['invalid'],
  invoice_proposed: ['required', 'invalid'],
  vendaro_current: ['invalid'],
  vendaro_proposed: ['required', 'invalid'],
};
const LONGEST: Readonly<Record<string, number | undefined>> = {
  addressed_to: ADDRESSEE_MAX,
  passport_number: PASSPORT_NUMBER_MAX,
};
const ERROR_KEYS: Readonly<Record<string, string | undefined>> = {
  required: 'services.error_required',
  too_long: 'services.error_too_long',
  not_allowed: 'services.error_not_allowed',
  not_found: 'services.error_file_gone',
};

/** The texts of what is wrong with a request to HR, whether the phone or the server has found it. */
export const hrErrorsVM = (ctx: ViewContext, errors: readonly InvalidField[]): ErrorsView =>
  fieldErrorsVM(
    ctx,
    errors,
    SHOWN,
    ({ field, code }) => tx(ctx, ERROR_KEYS[code] ?? 'services.error_invalid', { max: LONGEST[field] ?? HR_BODY_MAX }),
    'today.hr_request_couldnt_be_sent',
  );

/** What the server found fault with, by the fields of the form. */
export const hrFieldErrors = (errors: readonly InvalidField[]): readonly InvalidField[] =>
  errors.map(({ field, code }) => ({ field: field === 'passport_file_id' ? 'passport_photo' : field, code }));
