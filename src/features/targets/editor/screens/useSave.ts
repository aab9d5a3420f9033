/*
 * Sends an editor's request and turns the answer into a notice, errors by row, or the way out. Two
 * refs carry what must hold between renders: that a save is done, and which one got no answer. A
 * later save from the same read is merged with the unanswered one, while a newer read makes that
 * needless.
 */
import { useRef, useState } from 'react';

import type { Failure } from '@/core/feature/failureOf';
import { useWrite } from '@/core/feature/useWrite';
import type { TextKey } from '@/core/lang/i18n';
import { TARGETS_PATH } from '@/features/sales/links';
import { V2_COPY } from '@/features/sales/targetsV2';
import type { SalesBase } from '@/features/sales/useSalesBase';
import { useSalesSource } from '@/features/sales/useSalesContext';

import { parseFloorMisses } from '../../data/targetFloors';
import { targetsWrite } from '../../data/targetsWrite';
import { useSavedExit } from '../../kit/useSavedExit';
import { type SaveRequest, type TargetEditorState, withDoubt } from '../model/editor';
import { rowErrors } from '../model/editorVM';

function refusalKey({ details }: Failure): TextKey {
  const isBelowFloor = parseFloorMisses(details['floor'], false).length > 0;
  return isBelowFloor ? V2_COPY.belowFloorError : 'sales.target_couldnt_be_saved';
}

/**
 * One shared object, so that setting it again changes no state.
 */
const NO_ERRORS: ReturnType<typeof rowErrors> = {};

/** Saves once, says so, and leaves the editor. With nothing changed it only leaves. `read` is what the editor began with. */
export function useSave({ ctx, nav }: Pick<SalesBase, 'ctx' | 'nav'>, notFound: string | null = null) {
  const source = useSalesSource();
  // The caller's words win for `not_found`; without them it gets the same text as other refusals.
  const refusal = (failure: Failure) => (failure.kind === 'not_found' && notFound) || ctx.t(refusalKey(failure));
  const { busy, notice, send: sendOne } = useWrite({ refusal });
  const { isSaved, leave } = useSavedExit(ctx.t('sales.targets_saved'), TARGETS_PATH);
  const [rows, setRows] = useState(NO_ERRORS);
  // a second tap can come before the next render
  const isDone = useRef(false);
  /** The save that got no answer. What was read since has all of it. */
  const doubt = useRef<{ readonly request: SaveRequest; readonly read: object } | null>(null);

  async function send(path: string, asked: SaveRequest, state: TargetEditorState, read: object): Promise<void> {
    if (isDone.current || nav.inert) return;
    // Compared by identity: the same body object means nothing newer has been read since the
    // doubt.
    const isOpen = doubt.current?.read === read;
    const request = isOpen && doubt.current ? withDoubt(asked, doubt.current.request, state) : asked;
    const isEmpty = request.skus.length === 0;
    // What is left empty after this is a doubt followed by a newer read. That read shows the
    // figures as wanted, so it ends as done with nothing sent.
    if (isEmpty && (isOpen || !doubt.current)) return nav.back();
    const end = isEmpty ? ({ kind: 'done' } as const) : await sendOne(targetsWrite(source, 'POST', path, request));
    if (!end) return;
    isDone.current = end.kind === 'done';
    // The merged request is kept, so a second silence still carries what the first one held.
    if (end.kind === 'unsure') doubt.current = { request, read };
    if (end.kind === 'done') leave();
    else setRows(end.kind === 'refused' ? rowErrors(ctx, request.skus, end.failure.fields) : NO_ERRORS);
  }
  return { busy, isSaved, notice, rows, send };
}
