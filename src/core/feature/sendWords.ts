import { timeLabel } from '@/core/format/timeLabel';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import type { Answer } from './agrees';
import { tellForSure } from './ask';
import type { Failure } from './failureOf';
import type { SendEnd } from './onlineWrite';

function earlierKey({ isOnly, isSame }: { readonly isOnly?: true; readonly isSame: Answer }): TextKey {
  if (isOnly) return 'sync.write_only';
  if (isSame === null) return 'sync.write_alike';
  return isSame ? 'sync.write_again' : 'sync.write_earlier';
}
const timeOf = (ctx: ViewContext, at: number) => timeLabel(ctx, new Date(at).toISOString());

/** What the form says of a send; null when it went through. An area has words of its own for refusals only. */
export function noticeOf(
  ctx: ViewContext,
  end: SendEnd,
  refusal: (failure: Failure) => string | null = () => null,
): string | null {
  const { t } = ctx;
  switch (end.kind) {
    case 'done':
      return null;
    case 'earlier':
      return t(earlierKey(end), { time: timeOf(ctx, end.at) });
    case 'refused':
      if (end.failure.details['reason'] === 'view_only') return t('sync.write_view_only');
      return refusal(end.failure) ?? t('sync.write_refused');
    case 'unsure':
      return t(end.isUntold ? 'sync.write_untold' : 'sync.write_unsure');
    default:
      return t('sync.write_offline');
  }
}

function titleOf(end: SendEnd): TextKey {
  if (end.kind === 'unsure' || (end.kind === 'earlier' && end.isSame === null)) return 'sync.left_unsure';
  return end.kind === 'earlier' ? 'sync.left_earlier' : 'sync.left_unsaved';
}

function farewellOf(ctx: ViewContext, end: SendEnd, notice: string | null) {
  const { t } = ctx;
  if (end.kind === 'done' && end.missed)
    return { title: t('sync.missed'), body: t('sync.missed_body', { time: timeOf(ctx, end.missed) }) };
  if (notice === null) return null;
  // what the server does not tell is forgotten, and would be there twice
  const findsOut = end.kind === 'unsure' && !end.isUntold;
  return { title: t(titleOf(end)), body: findsOut ? t('sync.left_unsure_body') : notice };
}

/** Beside the form: to whoever has left it, since its button is out of reach, and of a try from another form. */
export function tellBeside(ctx: ViewContext, end: SendEnd, notice: string | null): void {
  const words = farewellOf(ctx, end, notice);
  if (words) void tellForSure({ ...words, buttons: [{ key: 'ok', label: ctx.t('today.ok') }] });
}
