import type { Failure } from '@/core/feature/failureOf';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { InvalidField } from '@/core/sync/pull/readState';

/** What any refused change can say; null leaves it to the words that all areas share. */
export function refusalText({ t }: ViewContext, { kind, code }: Failure): string | null {
  if (kind === 'conflict') return t('design.conflict_changed');
  return code.startsWith('upload_') ? t('services.couldnt_send') : null;
}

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
