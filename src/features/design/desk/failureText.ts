import { type Failure, localFailure } from '@/core/feature/failureOf';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { InvalidField } from '@/core/sync/pull/readState';

/** The right is gone, or the phone has changed hands. */
export const isHidden = ({ kind }: { readonly kind: string }): boolean =>
  kind === 'gated' || kind === 'forbidden' || kind === 'not_served';

/** What any failed change can say. One without an answer may have been saved, and is never "not sent". */
export function failureText(
  { t }: ViewContext,
  failure: Failure,
  offline: TextKey = 'design.online_only_reason',
): string {
  if (failure.unanswered) return t('design.no_answer');
  if (failure.kind === 'conflict') return t('design.conflict_changed');
  return t(failure.kind === 'offline' ? offline : 'services.couldnt_send');
}

export const refusedField = (field: string, code: string): Failure => ({
  ...localFailure('invalid'),
  fields: [{ field, code }],
});

/** A null code fits any. */
export type RefusalRule<Result = TextKey> = readonly [field: string | RegExp, code: string | null, result: Result];

/** The result of the first rule that one of the server's field errors fits. */
export const firstRefusal = <Result>(
  fields: readonly InvalidField[],
  rules: readonly RefusalRule<Result>[],
): Result | undefined =>
  rules.find(([name, wanted]) =>
    fields.some(
      ({ field, code }) => (typeof name === 'string' ? name === field : name.test(field)) && (wanted ?? code) === code,
    ),
  )?.[2];
