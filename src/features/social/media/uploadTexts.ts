/*
 * Turns an upload's failure or progress into a line in the user's language. A cancel gives null,
 * so there is no text to show for it.
 */
import { formatPercent } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';

import type { UploadFailure } from './uploadMedia';

const REFUSALS = {
  file_type: 'social.err_file_type',
  file_size: 'social.err_file_too_big',
  convert: 'social.err_photo_convert',
} as const;

export function uploadFailureText(ctx: ViewContext, failure: UploadFailure): string | null {
  if (failure.kind === 'cancelled') return null;
  if (failure.kind === 'refused') return ctx.t(REFUSALS[failure.refusal]);
  if (failure.kind === 'timeout') return ctx.t('design.error_upload_timeout');
  if (failure.kind === 'invalid') return ctx.t('social.media_limits');
  // Kinds without a text of their own end in err_unavailable.
  return ctx.t(failure.kind === 'offline' ? 'social.online_only' : 'social.err_unavailable');
}

/**
 * Progress runs from 0 to 1, so 0.4 is formatted as 40 percent.
 */
export const uploadingLine = (ctx: ViewContext, progress: number): string =>
  ctx.t('social.uploading', { percent: formatPercent(progress * 100, ctx.lang) });
