/*
 * Lets a viewer who may set brands edit one brand's targets for a month. What is read becomes a
 * fresh editor state, the edits are laid over it, and the view model is drawn from the two. Saving
 * builds one request from that same state and hands it to `useSave`.
 */
import { useMemo } from 'react';

import { useHeld } from '@/core/feature/useHeld';
import { salesPaths } from '@/features/sales/apiPaths';
import { useSalesBase } from '@/features/sales/useSalesBase';
import { useSalesData } from '@/features/sales/useSalesRead';

import { BrandTargetsSchema } from '../../data/targetSchemas';
import { setsBrands } from '../../targetsView';
import { brandSaveBody, initBrandEditor } from '../model/editor';
import { brandEditorVM } from '../model/editorVM';
import { EditorBody } from '../parts/EditorBody';
import { EditorFrame } from '../parts/EditorFrame';
import { useEditorState } from './useEditorState';
import { useSave } from './useSave';

/** What every representative of a brand gets who has no target of their own. */
export function BrandTargetsScreen({ brandId, period }: { brandId: string; period: string | null }) {
  const base = useHeld(useSalesBase());
  const { ctx, served, viewer, now, current } = base;
  const mayEdit = setsBrands(served['targets.edit'], viewer.variant);
  // Without a period the current month is asked for.
  const path = mayEdit ? salesPaths.brand(brandId, period ?? current) : null;
  const read = useHeld(useSalesData(path, BrandTargetsSchema));
  const { data: body } = read;

  // The memo keeps one fresh state for each body, since `change` is rebuilt whenever that object
  // differs.
  const { state, change } = useEditorState(useMemo(() => body && initBrandEditor(body), [body]));
  const save = useSave(base);

  const vm = body && state && brandEditorVM(ctx, body, state, { money: viewer.money, errors: save.rows });
  const onSave = () => {
    if (!body || !state) return;
    // The month the body names goes first, so that what is saved belongs to the figures on screen.
    const request = brandSaveBody(brandId, state, body.period ?? current, now);
    // `body` goes along as the mark of the read these edits rest on; `useSave` compares it by
    // identity.
    void save.send(salesPaths.saveBrand, request, state, body);
  };
  return (
    <EditorFrame base={base} read={read} mayEdit={mayEdit} vm={vm} save={save} onSave={onSave}>
      {vm && <EditorBody vm={vm} banner={save.notice} onChange={change} />}
    </EditorFrame>
  );
}
