import { useRef, useState } from 'react';

import type { Failure } from '@/core/feature/failureOf';
import type { SendEnd } from '@/core/feature/onlineWrite';
import { useWrite } from '@/core/feature/useWrite';
import type { TextKey } from '@/core/lang/i18n';
import { TARGETS_PATH } from '@/features/sales/links';
import { V2_COPY } from '@/features/sales/targetsV2';
import type { SalesBase } from '@/features/sales/useSalesBase';
import { useSalesSource } from '@/features/sales/useSalesContext';

import { parseFloorMisses } from '../../data/targetFloors';
import { targetsWrite } from '../../data/targetsWrite';
import { useSavedExit } from '../../kit/useSavedExit';
import type { SkuChange } from '../model/editor';
import { rowErrors } from '../model/editorVM';

function refusalKey({ kind, details }: Failure): TextKey {
  if (kind === 'not_found') return 'sales.error_not_in_your_team';
  const isBelowFloor = parseFloorMisses(details['floor'], false).length > 0;
  return isBelowFloor ? V2_COPY.belowFloorError : 'sales.target_couldnt_be_saved';
}

const NO_ERRORS: ReturnType<typeof rowErrors> = {};

/** Saves once, says so, and leaves the editor. With nothing changed it only leaves. */
export function useSave({ ctx, nav }: Pick<SalesBase, 'ctx' | 'nav'>) {
  const source = useSalesSource();
  const { busy, notice, send: sendOne } = useWrite({ refusal: (failure) => ctx.t(refusalKey(failure)) });
  const { isSaved, leave } = useSavedExit(ctx.t('sales.targets_saved'), TARGETS_PATH);
  const [rows, setRows] = useState(NO_ERRORS);
  // a second tap can come before the next render
  const last = useRef<SendEnd['kind'] | null>(null);

  async function send(path: string, body: { readonly skus: readonly SkuChange[] }): Promise<void> {
    if (last.current === 'done' || nav.inert) return;
    const isEmpty = body.skus.length === 0;
    if (isEmpty && last.current !== 'unsure') return nav.back();
    // after a save without an answer, what was read since has all of it
    const end = isEmpty ? ({ kind: 'done' } as const) : await sendOne(targetsWrite(source, 'POST', path, body));
    if (!end) return;
    last.current = end.kind;
    if (end.kind === 'done') leave();
    else setRows(end.kind === 'refused' ? rowErrors(ctx, body.skus, end.failure.fields) : NO_ERRORS);
  }
  return { busy, isSaved, notice, rows, send };
}
