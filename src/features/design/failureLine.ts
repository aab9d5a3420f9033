import type { ViewContext } from '@/core/format/viewContext';
import { dateShort } from '@/core/format/when';
import type { InvalidField } from '@/core/sync/pull/readState';

import { dateRefusal, reasonText } from './form/dayReason';

/** Why a queued request came back. */
export function failureLine(ctx: ViewContext, fields: readonly InvalidField[], day: string | null): string {
  const code = dateRefusal(fields);
  if (!code) return ctx.t(fields.length > 0 ? 'design.fields_refused_on_send' : 'services.couldnt_send');
  const [date, reason] = [dateShort(ctx, day), reasonText(ctx, code)];
  return date ? ctx.t('design.day_reason', { date, reason }) : reason;
}
