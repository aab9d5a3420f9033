import { type AttachedFile, fileError } from '@/core/feature/fileError';
import { dayOf, isRecord, numberOf, recordOf, textOf } from '@/core/feature/parse';
import { baghdadDay, isRealDate } from '@/core/format/days';
import { readWhole } from '@/core/format/typed';
import type { InvalidField } from '@/core/sync/pull/readState';

import { CLAIM_CATEGORIES } from '../requestKinds';
import { when } from './formErrors';
import { type FormAttachment, keptFiles, newFile, outgoing } from './formFiles';
import { CLAIM_EXPLANATION_MAX, DETAIL_MAX, RECEIPTS_MAX } from './limits';
import type { LocalRequestRow } from './localRequests';
import type { EditTarget, Sender, SendResult } from './requestSender';

type ClaimCategory = keyof typeof CLAIM_CATEGORIES;

/** An expense as its form has it. */
export interface ClaimDraft {
  readonly category: string | null;
  /** Whole dinars, as typed. */
  readonly amountDigits: string;
  readonly incurredOn: string | null;
  readonly explanation: string;
  readonly brandId: string | null;
  /** By detail key, and `client_id`. Answers of another category stay, in case it is chosen again. */
  readonly details: Readonly<Record<string, string | undefined>>;
  readonly receipts: readonly FormAttachment[];
}

export const EMPTY_CLAIM: ClaimDraft = {
  category: null,
  amountDigits: '',
  incurredOn: null,
  explanation: '',
  brandId: null,
  details: {},
  receipts: [],
};

/** What each category asks for, in order. A client is picked and never typed. */
const DETAIL_KEYS: Readonly<Record<ClaimCategory, readonly string[]>> = {
  travel: ['destination', 'companions', 'purpose'],
  client_gift: ['client', 'item', 'quantity', 'reason'],
  marketing: ['purpose', 'quantity'],
};
const OPTIONAL: Readonly<Record<ClaimCategory, readonly string[]>> = {
  travel: ['companions'],
  client_gift: ['reason'],
  marketing: ['quantity'],
};
export const CLIENT_KEY = 'client';
export const CLIENT_FIELD = 'client_id';

const isCategory = (category: string | null): category is ClaimCategory =>
  category !== null && Object.hasOwn(CLAIM_CATEGORIES, category);

export const detailKeys = (category: string | null): readonly string[] =>
  isCategory(category) ? DETAIL_KEYS[category] : [];
export const isOptionalDetail = (category: string | null, key: string): boolean =>
  isCategory(category) && OPTIONAL[category].includes(key);
const hasClient = (category: string | null): boolean => detailKeys(category).includes(CLIENT_KEY);

/** In whole dinars; null for what nobody can be paid. */
export function amountValue(digits: string): number | null {
  const amount = readWhole(digits) ?? 0;
  return amount > 0 ? amount : null;
}

/** An expense is claimed once it has been paid. */
const latestClaimDate = (now: number): string => baghdadDay(now);

export type ReceiptError = 'file_count' | 'duplicate' | 'file_type' | 'file_size';

export function addReceipt(
  draft: ClaimDraft,
  file: AttachedFile,
): { readonly draft: ClaimDraft; readonly error: ReceiptError | null } {
  const { receipts } = draft;
  if (receipts.length >= RECEIPTS_MAX) return { draft, error: 'file_count' };
  if (receipts.some((each) => each.kind === 'new' && each.file.uri === file.uri)) return { draft, error: 'duplicate' };
  const error = fileError(file);
  return error ? { draft, error } : { draft: { ...draft, receipts: [...receipts, newFile(file)] }, error };
}

function detailErrors({ category, details }: ClaimDraft): InvalidField[] {
  return detailKeys(category).flatMap((key) => {
    const text = details[key]?.trim() ?? '';
    if (text.length > DETAIL_MAX) return [{ field: key, code: 'too_long' }];
    const isMissing = !text && key !== CLIENT_KEY && !isOptionalDetail(category, key);
    return isMissing ? [{ field: key, code: 'required' }] : [];
  });
}

/** What keeps an expense from being sent. */
export function checkClaim(draft: ClaimDraft, now: number, isBrandRequired = false): readonly InvalidField[] {
  const { category, amountDigits, incurredOn, explanation, brandId, details, receipts } = draft;
  const isDay = incurredOn !== null && isRealDate(incurredOn) && incurredOn <= latestClaimDate(now);
  return [
    ...when('category', 'required', !isCategory(category)),
    ...when('brand', 'required', isBrandRequired && !brandId),
    ...detailErrors(draft),
    ...when(CLIENT_FIELD, 'required', hasClient(category) && !details[CLIENT_FIELD]?.trim()),
    ...when('amount', amountDigits ? 'invalid' : 'required', amountValue(amountDigits) === null),
    ...when('date', incurredOn ? 'invalid' : 'required', !isDay),
    ...when('explanation', 'too_long', explanation.length > CLAIM_EXPLANATION_MAX),
    // only an older version of the app has let anybody file one as "other"
    ...when('explanation', 'required', category === 'other' && !explanation.trim()),
    ...when('receipts', 'required', receipts.length === 0),
    ...when('receipts', 'file_count', receipts.length > RECEIPTS_MAX),
  ];
}

function claimDetails({ category, details }: ClaimDraft): Readonly<Record<string, string>> | null {
  const keys = [...detailKeys(category), ...(hasClient(category) ? [CLIENT_FIELD] : [])];
  const answers = keys.flatMap((key) => {
    const text = details[key]?.trim();
    return text ? [[key, text] as const] : [];
  });
  return answers.length > 0 ? Object.fromEntries(answers) : null;
}

/** What the server gets. The ids of the receipts are added when they are there. */
export const claimPayload = (draft: ClaimDraft) => ({
  category: draft.category,
  amount: { amount: amountValue(draft.amountDigits), currency: 'IQD' },
  incurred_on: draft.incurredOn,
  description: draft.explanation.trim() || null,
  brand_id: draft.brandId,
  details: claimDetails(draft),
});

/** The form of an expense that the server does not have, to correct it. */
export function claimFromLocal(row: LocalRequestRow): ClaimDraft {
  const { category, amount, incurred_on: day, description, brand_id: brand, details } = row.body;
  const dinars = numberOf(recordOf(amount)['amount']);
  const answers = isRecord(details) ? Object.entries(details) : [];
  return {
    category: textOf(category),
    amountDigits: dinars === null ? '' : String(Math.round(dinars)),
    incurredOn: dayOf(day),
    explanation: textOf(description) ?? '',
    brandId: textOf(brand),
    details: Object.fromEntries(answers.flatMap(([key, text]) => (typeof text === 'string' ? [[key, text]] : []))),
    receipts: keptFiles(row),
  };
}

export const sendClaim = (sender: Sender, draft: ClaimDraft, edit: EditTarget | null = null): SendResult =>
  sender.send(
    { type: 'reimbursement.create', payload: claimPayload(draft), ...outgoing(draft.receipts, 'receipt') },
    edit,
  );
