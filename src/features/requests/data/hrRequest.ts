import { oneOf, textOf } from '@/core/feature/parse';
import { toLatinDigits } from '@/core/format/bidi';
import { isRealDate } from '@/core/format/days';
import type { InvalidField } from '@/core/sync/pull/readState';

import { HR_KINDS } from '../requestKinds';
import { type BonusDraft, bonusFromBody, bonusPayload, checkBonus, EMPTY_BONUS } from './bonusChange';
import { when } from './formErrors';
import { type FormAttachment, keptFiles, outgoing } from './formFiles';
import { ADDRESSEE_MAX, HR_BODY_MAX, PASSPORT_NUMBER_MAX } from './limits';
import type { LocalRequestRow } from './localRequests';
import type { EditTarget, Sender, SendResult } from './requestSender';

export const WORK_CERTIFICATE = 'work_certificate';
export const BONUS_CHANGE = 'bonus_change';

export interface Passport {
  readonly number: string;
  /** As typed, for `readDay`; so is the next. */
  readonly issuedOn: string;
  readonly expiresOn: string;
  readonly photo: FormAttachment | null;
}

/** A request to HR as its form has it. */
export interface HrDraft {
  readonly kind: string | null;
  readonly body: string;
  readonly addressedTo: string;
  /** Of the letter. */
  readonly language: 'ar' | 'en' | null;
  readonly includeSalary: boolean;
  readonly coversTravel: boolean;
  readonly passport: Passport;
  readonly bonus: BonusDraft;
}

export const isHrKind = (kind: string | null): kind is (typeof HR_KINDS)[number] =>
  HR_KINDS.some((each) => each === kind);

/** A new request, of the kind that the link asked for. */
export const newHrDraft = (kind: string | null): HrDraft => ({
  kind,
  body: '',
  addressedTo: '',
  language: null,
  includeSalary: false,
  coversTravel: false,
  passport: { number: '', issuedOn: '', expiresOn: '', photo: null },
  bonus: EMPTY_BONUS,
});

const YEAR_FIRST = /^((?:19|20)\d\d)(?:\D(\d\d?)\D(\d\d?)|(\d\d)(\d\d))$/;
const YEAR_LAST = /^(?:(\d\d?)\D(\d\d?)\D|(\d\d)(\d\d))((?:19|20)\d\d)$/;

/** The day that is meant, with the year first or last and any separators or none: the number pad has no hyphen. */
export function readDay(text: string): string | null {
  const partsBy = (order: RegExp) => order.exec(text.trim())?.slice(1).filter(Boolean) ?? [];
  const days = [partsBy(YEAR_FIRST), partsBy(YEAR_LAST).toReversed()];
  return days.map((parts) => parts.map((part) => part.padStart(2, '0')).join('-')).find(isRealDate) ?? null;
}

/** What stands in the field of a day: what was typed, and once no digit can follow, the day as it was read. */
export function typeDay(text: string): string {
  const typed = toLatinDigits(text);
  return (/\d{4}$/.test(typed) && readDay(typed)) || typed;
}

const LETTERS: ReadonlySet<string | null> = new Set([
  WORK_CERTIFICATE,
  'salary_certificate',
  'employment_letter',
  'experience_letter',
]);
export const isLetter = (kind: string | null): boolean => LETTERS.has(kind);

const NEEDS_BODY: ReadonlySet<string | null> = new Set(['data_correction', 'other', BONUS_CHANGE]);
export const isBodyRequired = (kind: string | null): boolean => NEEDS_BODY.has(kind);

/** A photo alone is enough: the numbers can be read from it. */
const isPassportUsed = ({ number, issuedOn, expiresOn }: Passport): boolean =>
  [number, issuedOn, expiresOn].some((text) => text.trim() !== '');

const textErrors = (field: string, text: string, longest: number): InvalidField[] => [
  ...when(field, 'required', !text.trim()),
  ...when(field, 'too_long', text.trim().length > longest),
];

function passportErrors({ number, issuedOn, expiresOn }: Passport): InvalidField[] {
  const [issued, expires] = [readDay(issuedOn), readDay(expiresOn)];
  const isValid = expires !== null && expires > (issued ?? '');
  return [
    ...textErrors('passport_number', number, PASSPORT_NUMBER_MAX),
    ...when('passport_issued_on', issuedOn ? 'invalid' : 'required', !issued),
    ...when('passport_expires_on', expiresOn ? 'invalid' : 'required', !isValid),
  ];
}

/** What keeps a request from being sent. */
export function checkHr({ kind, body, addressedTo, language, passport, bonus }: HrDraft): readonly InvalidField[] {
  const isTooLong = body.length > HR_BODY_MAX;
  return [
    ...when('kind', 'required', !isHrKind(kind)),
    ...(kind === BONUS_CHANGE ? checkBonus(bonus) : []),
    ...when('body', 'too_long', isTooLong),
    ...when('body', 'required', !isTooLong && isBodyRequired(kind) && !body.trim()),
    ...(isLetter(kind) ? textErrors('addressed_to', addressedTo, ADDRESSEE_MAX) : []),
    ...when('letter_language', 'required', isLetter(kind) && !language),
    ...(kind === WORK_CERTIFICATE && isPassportUsed(passport) ? passportErrors(passport) : []),
  ];
}

/** What the server gets. The id of the passport's photo is added when it is there. */
export function hrPayload({ kind, body, addressedTo, language, passport, bonus, ...draft }: HrDraft) {
  const request = { kind, body: body.trim() || null };
  if (kind === BONUS_CHANGE) return { ...request, ...bonusPayload(bonus) };
  if (!isLetter(kind)) return request;
  const letter = { ...request, addressed_to: addressedTo.trim() || null, letter_language: language };
  if (kind !== WORK_CERTIFICATE) return letter;
  return {
    ...letter,
    include_salary: draft.includeSalary,
    covers_travel: draft.coversTravel,
    passport_number: toLatinDigits(passport.number).trim() || null,
    passport_issued_on: readDay(passport.issuedOn),
    passport_expires_on: readDay(passport.expiresOn),
  };
}

/** The form of a request that the server does not have, to correct it. */
export function hrFromLocal(row: LocalRequestRow): HrDraft {
  const { body } = row;
  const text = (name: string) => textOf(body[name]) ?? '';
  const kind = textOf(body['kind']);
  return {
    kind,
    body: text('body'),
    addressedTo: text('addressed_to'),
    language: oneOf(body['letter_language'], ['ar', 'en']),
    includeSalary: body['include_salary'] === true,
    coversTravel: body['covers_travel'] === true,
    passport: {
      number: text('passport_number'),
      issuedOn: text('passport_issued_on'),
      expiresOn: text('passport_expires_on'),
      photo: (kind === WORK_CERTIFICATE && keptFiles(row)[0]) || null,
    },
    bonus: kind === BONUS_CHANGE ? bonusFromBody(body) : EMPTY_BONUS,
  };
}

export function sendHr(sender: Sender, draft: HrDraft, edit: EditTarget | null = null): SendResult {
  if (checkHr(draft).length > 0) return { ok: false, error: 'invalid' };
  const { photo } = draft.passport;
  const files = draft.kind === WORK_CERTIFICATE && photo ? [photo] : [];
  return sender.send({ type: 'hr_request.create', payload: hrPayload(draft), ...outgoing(files, 'document') }, edit);
}
