import { useRef, useState } from 'react';

import type { WriteOutcome } from '@/core/feature/pathSource';
import { useSend } from '@/core/feature/useSend';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { TARGETS_PATH } from '@/features/sales/links';
import { parseFloorMisses } from '@/features/sales/targetFloors';
import { V2_COPY } from '@/features/sales/targetsV2';
import type { SalesBase } from '@/features/sales/useSalesBase';
import { useSalesSource } from '@/features/sales/useSalesContext';

import { useSavedExit } from '../../kit/useSavedExit';
import type { SkuChange } from '../model/editor';
import { rowErrors } from '../model/editorVM';

type Refusal = Exclude<WriteOutcome, { kind: 'ok' }>;

function bannerKey({ kind, unanswered, details }: Refusal): TextKey {
  if (unanswered) return 'sales.target_no_answer';
  if (kind === 'offline') return 'sales.needs_a_connection';
  if (kind === 'not_found') return 'sales.error_not_in_your_team';
  const isBelowFloor = parseFloorMisses(details['floor'], false).length > 0;
  return isBelowFloor ? V2_COPY.belowFloorError : 'sales.target_couldnt_be_saved';
}

const errorOf = (ctx: ViewContext, skus: readonly SkuChange[], refusal: Refusal) => ({
  banner: ctx.t(bannerKey(refusal)),
  rows: refusal.kind === 'invalid' ? rowErrors(ctx, skus, refusal.fields) : {},
});

const NO_ERROR: { readonly banner: string | null; readonly rows: Readonly<Record<string, string>> } = {
  banner: null,
  rows: {},
};

/** Saves once, says so, and leaves the editor. With nothing changed it only leaves. */
export function useSave({ ctx, nav }: Pick<SalesBase, 'ctx' | 'nav'>) {
  const source = useSalesSource();
  const { busy, run } = useSend();
  const { isSaved, leave } = useSavedExit(ctx.t('sales.targets_saved'), TARGETS_PATH);
  const [error, setError] = useState(NO_ERROR);
  // a second tap can come before the next render
  const isDone = useRef(false);

  async function send(path: string, body: { readonly skus: readonly SkuChange[] }): Promise<void> {
    if (isDone.current || nav.inert) return;
    if (body.skus.length === 0) return nav.back();
    const answer = await run(() => source.write('POST', path, body));
    if (!answer || answer.kind === 'gated') return;
    if (answer.kind !== 'ok') return setError(errorOf(ctx, body.skus, answer));
    isDone.current = true;
    leave();
  }
  return { busy, isSaved, error, send };
}
