/*
 * Words a refusal of kind conflict or not_found, and returns null for other kinds.
 */
import type { Failure } from '@/core/feature/failureOf';
import { lookUp } from '@/core/feature/lookUp';
import type { ViewContext } from '@/core/format/viewContext';

const CONFLICTS = { not_editable: 'social.not_editable', publishing: 'social.delete_after_publishing' } as const;

/** Null leaves it to the shared words. */
export function refusalText({ t }: ViewContext, { kind, code }: Failure): string | null {
  // A code that is absent from the table, or not given, falls back to the general line.
  if (kind === 'conflict') return t(lookUp(CONFLICTS, code) ?? 'services.couldnt_send');
  return kind === 'not_found' ? t('news.post_unavailable') : null;
}
