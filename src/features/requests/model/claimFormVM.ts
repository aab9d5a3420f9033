import { lookUp } from '@/core/feature/lookUp';
import { parseFieldErrors } from '@/core/feature/refusal';
import { run } from '@/core/format/names';
import { serverText, tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { InvalidField } from '@/core/sync/pull/readState';
import type { ChoiceOption } from '@/ui/form/Chips';

import { overLimitText } from '../claimAmount';
import { CLIENT_FIELD, type ReceiptError } from '../data/claim';
import { type ErrorsView, type FieldCodes, fieldErrorsVM } from '../data/formErrors';
import { CLAIM_EXPLANATION_MAX, DETAIL_MAX, OWNER_THRESHOLD, RECEIPTS_MAX } from '../data/limits';
import { personalRouteLine } from '../data/quoteRoute';
import { CLAIM_CATEGORIES } from '../requestKinds';
import type { ServicesBootstrap } from '../requestsBootstrap';

const DETAIL = ['required', 'too_long', 'invalid'];
const SHOWN: FieldCodes = {
  category: ['required', 'invalid'],
  brand: ['required', 'invalid'],
  ...Object.fromEntries(
    ['destination', 'companions', 'purpose', 'item', 'quantity', 'reason'].map((key) => [key, DETAIL]),
  ),
  [CLIENT_FIELD]: ['required', 'invalid', 'not_found'],
  amount: ['required', 'invalid'],
  date: ['required', 'invalid'],
  explanation: ['required', 'too_long'],
  receipts: ['required', 'file_count', 'not_found'],
};

const ERROR_KEYS: Readonly<Record<string, TextKey | undefined>> = {
  required: 'services.error_required',
  too_long: 'services.error_too_long',
  file_count: 'services.error_file_count',
};

function textFor(ctx: ViewContext, { field, code }: InvalidField): string | null {
  if (field === 'brand') return tx(ctx, 'services.claim_error_brand');
  if (field === 'receipts' && code === 'not_found') return tx(ctx, 'services.error_file_gone');
  if (field === CLIENT_FIELD && code === 'not_found') return tx(ctx, 'services.claim_error_client');
  const longest = field === 'explanation' ? CLAIM_EXPLANATION_MAX : DETAIL_MAX;
  return tx(ctx, lookUp(ERROR_KEYS, code) ?? 'services.error_invalid', {
    max: code === 'file_count' ? RECEIPTS_MAX : longest,
  });
}

const isPolicy = ({ field, code }: InvalidField): boolean => field === 'category' && code === 'policy';

/** The texts of what is wrong with a claim, whether the phone or the server has found it. */
export function claimErrorsVM(ctx: ViewContext, errors: readonly InvalidField[]): ErrorsView {
  const others = errors.filter((error) => !isPolicy(error));
  const view = fieldErrorsVM(ctx, others, SHOWN, (error) => textFor(ctx, error), 'today.your_claim_couldnt_be_sent');
  return others.length < errors.length ? { ...view, banner: tx(ctx, 'services.error_claim_policy') } : view;
}

/** Where the server names a field as the sent claim does. */
const FORM_FIELDS: Readonly<Record<string, string | undefined>> = {
  brand_id: 'brand',
  incurred_on: 'date',
  description: 'explanation',
  receipt_file_ids: 'receipts',
};

/** What the server found fault with, as far as the form has the field. */
export const claimFieldErrors = (errors: readonly InvalidField[]): readonly InvalidField[] =>
  errors
    .map(({ field, code }) => ({ field: lookUp(FORM_FIELDS, field) ?? field, code }))
    .filter(({ field }) => Object.hasOwn(SHOWN, field));

/** What the server said of a claim that came back. One that is too large says so beside its amount. */
export function refusedClaimVM(ctx: ViewContext, refusal: unknown): ErrorsView {
  const view = claimErrorsVM(ctx, claimFieldErrors(parseFieldErrors(refusal)));
  const amount = overLimitText(ctx, refusal);
  return amount ? { ...view, byField: { ...view.byField, amount } } : view;
}

const RECEIPT_ERRORS: Readonly<Record<ReceiptError, TextKey>> = {
  file_count: 'services.error_file_count',
  duplicate: 'services.error_file_duplicate',
  file_type: 'services.error_file_type',
  file_size: 'services.error_file_size',
};
export const receiptErrorKey = (error: ReceiptError): TextKey => RECEIPT_ERRORS[error];

export const categoriesVM = (ctx: ViewContext, chosen: string | null): readonly ChoiceOption[] =>
  Object.entries(CLAIM_CATEGORIES).flatMap(([value, key]) => {
    const label = tx(ctx, key);
    return label ? [{ value, label, selected: value === chosen }] : [];
  });

function ownerPart(amount: number | null): 'both' | 'owner' | null {
  if (amount === null || amount <= 0) return 'both';
  return amount >= OWNER_THRESHOLD ? 'owner' : null;
}

/** Who approves a claim over that many dinars; null when nothing can be said. */
export function claimRouteLine(
  ctx: ViewContext,
  services: ServicesBootstrap | null,
  amount: number | null = null,
): string | null {
  const personal = personalRouteLine(ctx, services);
  if (personal || !services || services.employee.is_hr) return personal;
  const { first, approver } = services.employee.claim_route;
  const name = first === 'manager' ? run(approver, ctx.lang) : '';
  const step = first === 'none' ? 'none' : name && 'mgr';
  // the country manager goes without saying: "owner", and not "cm_owner"
  const suffix = [step, ownerPart(amount)].filter(Boolean).join('_') || 'cm';
  return serverText(ctx, `services.claim_route_${suffix}`, { name });
}
