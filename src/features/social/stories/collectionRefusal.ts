import type { Failure } from '@/core/feature/failureOf';
import type { ViewContext } from '@/core/format/viewContext';

import { refusalText } from '../kit/refusalText';

export function collectionRefusal(ctx: ViewContext, failure: Failure): string | null {
  if (failure.kind === 'conflict' && failure.code === 'recent_run') return ctx.t('social.err_recent_run');
  if (failure.kind === 'not_found') return ctx.t('social.collection_unavailable');
  if (failure.fields.some(({ field }) => field === 'stories')) return ctx.t('social.err_empty_queue');
  return refusalText(ctx, failure);
}
