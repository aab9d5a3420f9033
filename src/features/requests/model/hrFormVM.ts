/*
 * Builds the view model of the form for a request to HR from its draft, and turns validation
 * errors into texts for the fields. hrFormVM asks one small function for each block, and a block
 * that the chosen kind does not use comes back as null. Who decides is told either by nodesVM,
 * where the answer is fixed for the kind, or by routeVM, not by both. Errors that name the
 * server's fields need hrFieldErrors first, because hrErrorsVM looks them up by the names of the
 * form.
 */
import { lookUp } from '@/core/feature/lookUp';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { InvalidField } from '@/core/sync/pull/readState';
import type { ChoiceOption } from '@/ui/form/Chips';
import type { RouteNode } from '@/ui/list/RouteNodes';

import { type ErrorsView, type FieldCodes, fieldErrorsVM } from '../data/formErrors';
import { BONUS_CHANGE, type HrDraft, isBodyRequired, isHrKind, isLetter, WORK_CERTIFICATE } from '../data/hrRequest';
import { ADDRESSEE_MAX, HR_BODY_MAX, PASSPORT_NUMBER_MAX } from '../data/limits';
import { personalRouteLine } from '../data/quoteRoute';
import { HR_KINDS, hrKindKey } from '../requestKinds';
import type { ServicesBootstrap } from '../requestsBootstrap';
import { bonusVM } from './bonusFormVM';

/** The other kinds are called by their names. */
const HR_FORM_TITLES: Readonly<Record<string, TextKey | undefined>> = {
  [WORK_CERTIFICATE]: 'requests.work_cert_title',
  data_correction: 'requests.data_title',
  other: 'requests.other_title',
  [BONUS_CHANGE]: 'common.hr_request_kind_bonus_change',
};

/**
 * Tries the title made for the form, then the name of the kind. Null or an unknown kind gets the
 * general title, so there is always one to show.
 */
export const hrTitle = ({ t }: ViewContext, kind: string | null): string =>
  t(isHrKind(kind) ? (HR_FORM_TITLES[kind] ?? hrKindKey(kind)) : 'services.ask_hr');

/** The other letters are offered only to a request that is one already, and a bonus change has a way in of its own. */
const OFFERED: ReadonlySet<string> = new Set([WORK_CERTIFICATE, 'data_correction', 'other']);

/**
 * The order is that of HR_KINDS, not of OFFERED. The chosen kind stays even when it is not
 * offered, or a draft of such a kind would open with no chip selected.
 */
const chipsVM = (ctx: ViewContext, chosen: string | null): readonly ChoiceOption[] =>
  HR_KINDS.filter((kind) => OFFERED.has(kind) || kind === chosen).flatMap((value) => {
    // A kind without a text is left out instead of becoming a blank chip.
    const label = tx(ctx, hrKindKey(value));
    return label ? [{ value, label, selected: value === chosen }] : [];
  });

/**
 * Serves every kind that counts as a letter; for a work certificate only the label of the
 * addressee differs.
 */
function letterVM({ t }: ViewContext, { kind, language }: HrDraft) {
  if (!isLetter(kind)) return null;
  return {
    label: t(kind === WORK_CERTIFICATE ? 'services.work_cert_addressed_to' : 'services.addressed_to'),
    placeholder: t('services.e_g_a_bank_or_an_embassy'),
    languageLabel: t('services.language'),
    required: t('services.required'),
    languages: [
      { value: 'ar', label: t('services.letter_arabic'), selected: language === 'ar' },
      { value: 'en', label: t('services.letter_english'), selected: language === 'en' },
    ] as const,
  };
}

/**
 * `line` follows the switch, so the employee reads what the certificate will state before sending
 * it.
 */
function salaryVM({ t }: ViewContext, { kind, includeSalary: on }: HrDraft) {
  if (kind !== WORK_CERTIFICATE) return null;
  return {
    label: t('services.work_cert_include_salary'),
    hint: t('services.work_cert_include_salary_hint'),
    on,
    line: t(on ? 'services.work_cert_states_with_salary' : 'services.work_cert_states_without_salary'),
  };
}

function travelVM({ t }: ViewContext, { kind, coversTravel: on }: HrDraft) {
  if (kind !== WORK_CERTIFICATE) return null;
  return { label: t('services.work_cert_covers_travel'), hint: t('services.work_cert_covers_travel_hint'), on };
}

/**
 * Hands the number and both dates back as they stand in the draft. What is wrong with them comes
 * separately, through hrErrorsVM under the `passport_` fields.
 */
function passportVM({ t }: ViewContext, { kind, passport: { number, issuedOn, expiresOn } }: HrDraft) {
  if (kind !== WORK_CERTIFICATE) return null;
  return {
    label: t('services.work_cert_passport'),
    optional: t('common.optional'),
    numberLabel: t('services.work_cert_passport_number'),
    issuedLabel: t('services.work_cert_passport_issued'),
    expiresLabel: t('services.work_cert_passport_expires'),
    datePlaceholder: t('services.work_cert_date_example'),
    photoLabel: t('services.work_cert_passport_photo'),
    photoHint: t('services.work_cert_passport_photo_hint'),
    number,
    issuedOn,
    expiresOn,
  };
}

/**
 * `note` is an extra line beneath the nodes, null where the nodes say enough.
 */
interface Nodes {
  readonly label: string;
  readonly nodes: readonly RouteNode[];
  readonly note: string | null;
}

/** Who decides, for the kinds where that is the same for everybody. */
function nodesVM({ t }: ViewContext, { kind }: HrDraft): Nodes | null {
  if (kind === WORK_CERTIFICATE)
    return { label: t('services.who_handles_it'), nodes: [{ label: t('common.hr'), tone: 'hr' }], note: null };
  // Null hands the question on: hrFormVM then fills `route` instead.
  if (kind !== BONUS_CHANGE) return null;
  return {
    label: t('services.who_approves'),
    nodes: [{ label: t('requests.zoren'), tone: 'final' }],
    note: t('services.bonus_hr_is_owner_approval'),
  };
}

function routeVM(ctx: ViewContext, services: ServicesBootstrap | null) {
  // Null here means that nothing can be said for this employee yet. `known` passes that on, so the
  // form can tell a real answer from the sentence that it is confirmed on sending.
  const personal = personalRouteLine(ctx, services);
  return {
    label: ctx.t('services.who_handles_it'),
    note: personal ?? ctx.t('services.who_handles_it_is_confirmed_when_sent'),
    known: personal !== null,
  };
}

/**
 * An entry here does two things in hrFormVM: it names the body field and removes the general
 * placeholder, which would not suit the narrower question.
 */
const BODY_LABELS: Readonly<Record<string, TextKey | undefined>> = {
  data_correction: 'services.what_changed',
  [BONUS_CHANGE]: 'services.bonus_letter',
};

/**
 * What the form asks for. `totals`: how many items each brand has. `kindFixed`: the employee has chosen the kind before
 * it opened.
 */
export function hrFormVM(
  ctx: ViewContext,
  draft: HrDraft,
  services: ServicesBootstrap | null = null,
  totals: Readonly<Record<string, number | undefined>> = {},
  kindFixed = false,
) {
  const { t } = ctx;
  const { kind } = draft;
  // A kind fixed from outside hides the chips only if it is a known one; otherwise the employee
  // could not choose a valid kind. A bonus change hides them in any case.
  const hasChips = kind !== BONUS_CHANGE && !(kindFixed && isHrKind(kind));
  // The guard also keeps null from being used as a key.
  const ownLabel = isHrKind(kind) ? BODY_LABELS[kind] : undefined;
  // Kept in a variable because it decides two fields: `nodes` itself, and whether `route` is asked
  // for.
  const nodes = nodesVM(ctx, draft);
  // For `data_correction` with `kindFixed` false this gives the chips, the label about what
  // changed, no placeholder, a `route`, and null for salary, travel, passport and bonus. Of
  // `bodyRequired` and `bodyOptional` exactly one is set, as both ask isBodyRequired.
  return {
    kindLabel: hasChips ? t('services.what_do_you_need') : null,
    chips: hasChips ? chipsVM(ctx, kind) : [],
    bodyLabel: t(ownLabel ?? 'services.details'),
    bodyRequired: isBodyRequired(kind) ? t('services.required') : null,
    bodyOptional: isBodyRequired(kind) ? null : t('common.optional'),
    bodyPlaceholder: ownLabel ? null : t('services.anything_hr_should_know'),
    nodes,
    route: nodes ? null : routeVM(ctx, services),
    letter: letterVM(ctx, draft),
    salary: salaryVM(ctx, draft),
    travel: travelVM(ctx, draft),
    passport: passportVM(ctx, draft),
    languageHint: kind === WORK_CERTIFICATE ? t('services.work_cert_language_hint') : null,
    bonus: kind === BONUS_CHANGE ? bonusVM(ctx, draft.bonus, services, totals) : null,
  };
}

/**
 * Taken from the function, so a field added to its result reaches the form without a second
 * declaration.
 */
export type HrFormView = ReturnType<typeof hrFormVM>;

/**
 * Codes for fields where something is picked; a length cannot be wrong there.
 */
const CHOICE = ['required', 'invalid', 'not_allowed'];
/**
 * Codes for typed fields, which can be too long.
 */
const TEXT = ['required', 'too_long', 'invalid'];
/**
 * Which codes each field can show. The keys are the names used by the form, hence `passport_photo`
 * and not the server's `passport_file_id`.
 */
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
/**
 * Fields without an entry get HR_BODY_MAX in hrErrorsVM, so a text field with another limit has to
 * be added here or its message names the wrong number.
 */
const LONGEST: Readonly<Record<string, number | undefined>> = {
  addressed_to: ADDRESSEE_MAX,
  passport_number: PASSPORT_NUMBER_MAX,
};
/**
 * `invalid` has no entry because it is the fallback in errorKey, which unknown codes share.
 */
const ERROR_KEYS: Readonly<Record<string, TextKey | undefined>> = {
  required: 'services.error_required',
  too_long: 'services.error_too_long',
  not_allowed: 'services.error_not_allowed',
  not_found: 'services.error_file_gone',
};

function errorKey({ field, code }: InvalidField): TextKey {
  // The two passport dates come before the table, since the table knows only the code and not the
  // field. Their own sentences are for `invalid`; `required` on them falls through to the general
  // text.
  if (code === 'invalid' && field === 'passport_issued_on') return 'services.error_passport_issued';
  if (code === 'invalid' && field === 'passport_expires_on') return 'services.error_passport_expires';
  return lookUp(ERROR_KEYS, code) ?? 'services.error_invalid';
}

/** The texts of what is wrong with a request to HR, whether the phone or the server has found it. */
export const hrErrorsVM = (ctx: ViewContext, errors: readonly InvalidField[]): ErrorsView =>
  fieldErrorsVM(
    ctx,
    errors,
    SHOWN,
    (error) => tx(ctx, errorKey(error), { max: lookUp(LONGEST, error.field) ?? HR_BODY_MAX }),
    'today.hr_request_couldnt_be_sent',
  );

/** What the server found fault with, by the fields of the form. */
export const hrFieldErrors = (errors: readonly InvalidField[]): readonly InvalidField[] =>
  errors.map(({ field, code }) => ({ field: field === 'passport_file_id' ? 'passport_photo' : field, code }));
