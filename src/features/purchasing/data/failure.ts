import { oneOf, recordOf, trimmedOf } from '@/core/feature/parse';
import { isolateText } from '@/core/format/bidi';
import type { TextKey, Translate } from '@/core/lang/i18n';

const NAMED = ['app_not_linked', 'wrong_or_expired_code', 'already_linked', 'too_many_attempts'] as const;
export type PoReason = (typeof NAMED)[number] | 'offline' | 'unavailable' | 'too_large' | 'forbidden' | 'other';

/** A refusal of the phone's own, which reads like a server's. */
export class PoLocalError extends Error {
  override name = 'PoLocalError';
  readonly status: number;
  constructor(status: number, message: string) {
    super(message);
    this.status = status;
  }
}

const BY_STATUS = new Map<unknown, PoReason>([
  [503, 'unavailable'],
  [429, 'too_many_attempts'],
  [413, 'too_large'],
  [403, 'forbidden'],
]);

export const statusOf = (error: unknown): unknown => recordOf(error)['status'];

export function poReason(error: unknown): PoReason {
  const { details, kind } = recordOf(error);
  const named = oneOf(recordOf(details)['reason'], NAMED);
  if (named) return named;
  return oneOf(kind, ['network', 'timeout', 'offline']) ? 'offline' : (BY_STATUS.get(statusOf(error)) ?? 'other');
}

export const reasonKey = (error: unknown): TextKey => `po.err_${poReason(error)}`;

const KNOWN_REFUSALS: readonly (readonly [RegExp, TextKey])[] = [
  [/already decided/i, 'po.no_decided'],
  [/step is locked/i, 'po.no_locked'],
  [/reason is required/i, 'po.no_reason'],
  [/note is required/i, 'po.no_note'],
  [/check blocks/i, 'po.no_blocked'],
  [/bank is required/i, 'po.ap_need_bank'],
  [/expiry must be after/i, 'po.rs_dates_order'],
];
const LONGEST_REFUSAL = 240;

/** What the server said against a change, where that is worth showing. */
export function refusalOf(error: unknown): { readonly key: TextKey } | { readonly text: string } | null {
  const text = trimmedOf(recordOf(error)['serverMessage']);
  if (!text || ![400, 409, 422].includes(Number(statusOf(error)))) return null;
  const key = KNOWN_REFUSALS.find(([pattern]) => pattern.test(text))?.[1];
  if (key) return { key };
  return text.length <= LONGEST_REFUSAL ? { text } : null;
}

/** The area's words for a refused change; null where it has none. */
export function refusalText(t: Translate, failure: unknown): string | null {
  const refusal = refusalOf(failure);
  if (refusal) return 'key' in refusal ? t(refusal.key) : isolateText(refusal.text);
  return poReason(failure) === 'other' ? null : t(reasonKey(failure));
}

export const createRefusalText = (t: Translate, failure: unknown): string | null =>
  poReason(failure) === 'forbidden' ? t('po.err_cant_create') : refusalText(t, failure);
