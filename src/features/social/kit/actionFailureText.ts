/*
 * Turns a failed action into a line for the user, or null when the failure counts as hidden.
 */
import type { Failure } from '@/core/feature/failureOf';
import { lookUp } from '@/core/feature/lookUp';
import type { ViewContext } from '@/core/format/viewContext';

import { isHidden } from '../data/writeResult';

const CONFLICTS = { not_editable: 'social.not_editable', publishing: 'social.delete_after_publishing' } as const;

export function actionFailureText({ t }: ViewContext, failure: Failure): string | null {
  if (isHidden(failure)) return null;
  // Tested before the kinds below, so a timeout gets this text whatever its kind.
  if (failure.kind === 'offline' || failure.code === 'timeout') return t('social.online_only');
  // A conflict code outside the table gets the general line.
  if (failure.kind === 'conflict') return t(lookUp(CONFLICTS, failure.code) ?? 'services.couldnt_send');
  return t(failure.kind === 'not_found' ? 'news.post_unavailable' : 'social.err_unavailable');
}
