import type { Failure } from '@/core/feature/failureOf';
import type { ViewContext } from '@/core/format/viewContext';

import { actionFailureText } from '../kit/actionFailureText';

export function collectionFailureText(ctx: ViewContext, failure: Failure): string | null {
  if (failure.kind === 'conflict' && failure.code === 'recent_run') return ctx.t('social.err_recent_run');
  if (failure.kind === 'not_found') return ctx.t('social.collection_unavailable');
  if (failure.kind !== 'invalid') return actionFailureText(ctx, failure);
  return ctx.t(
    failure.fields.some(({ field }) => field === 'stories') ? 'social.err_empty_queue' : 'services.couldnt_send',
  );
}
