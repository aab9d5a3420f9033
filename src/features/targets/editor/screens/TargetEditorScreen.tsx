/*
 * Edits one representative's targets in one of two scopes, beginning with the standing ones. The
 * body and the scope together give the fresh state, and the edits go over it. Both ways of saving
 * end in `send`, which passes the request, the state and the body to `useSave`.
 */
import { useMemo, useState } from 'react';

import { useHeld } from '@/core/feature/useHeld';
import { salesPaths } from '@/features/sales/apiPaths';
import { useSalesBase } from '@/features/sales/useSalesBase';
import { useSalesData } from '@/features/sales/useSalesRead';

import { TargetsSchema } from '../../data/targetSchemas';
import {
  backToStandingBody,
  initEditor,
  saveBody,
  type SaveRequest,
  type TargetScope,
  withoutValues,
} from '../model/editor';
import { editorVM } from '../model/editorVM';
import { EditorBody } from '../parts/EditorBody';
import { EditorFrame } from '../parts/EditorFrame';
import { useEditorState } from './useEditorState';
import { useSave } from './useSave';

/** One representative's targets: every month's, or those of one month alone. */
export function TargetEditorScreen({ employeeId, period }: { employeeId: string; period: string | null }) {
  const base = useHeld(useSalesBase());
  const { ctx, served, viewer, now, current } = base;
  const mayEdit = served['targets.edit'];
  const path = mayEdit ? salesPaths.targets({ employee_id: employeeId, period: period ?? current }) : null;
  const read = useHeld(useSalesData(path, TargetsSchema));
  const { data: body } = read;

  const [scope, setScope] = useState<TargetScope>('standing');
  // Another scope builds its fresh state from the body already at hand, with no change to the path
  // that is read.
  const { state, change, restart } = useEditorState(useMemo(() => body && initEditor(body, scope), [body, scope]));
  // The same words serve a read and a save that find nobody.
  const notFound = ctx.t('sales.error_not_in_your_team');
  const save = useSave(base, notFound);

  const options = { money: viewer.money, errors: save.rows, v2: served['targets.v2'] };
  const vm = body && state && editorVM(ctx, body, state, options);
  // `shown` is the state that belongs to the request, and is the edited one unless the caller
  // names another.
  const send = (request: SaveRequest, shown = state) =>
    void (body && shown && save.send(salesPaths.saveTargets, request, shown, body));
  const onSave = () => body && state && send(saveBody(employeeId, state, body.period ?? current, now));
  // The request is made from the body alone, so unsaved edits have no part in it.
  const onBackToStanding = () => body && state && send(backToStandingBody(employeeId, body), withoutValues(state));
  const turnTo = (next: TargetScope) => {
    // Edits do not know their scope. Without `restart` those made in one would be laid over the
    // fresh state of the other.
    setScope(next);
    restart();
  };
  // Only an explicit `editable: false` takes the right away; before a body has come, `served`
  // alone decides.
  return (
    <EditorFrame
      base={base}
      read={read}
      mayEdit={mayEdit && body?.editable !== false}
      vm={vm}
      save={save}
      notFound={notFound}
      onSave={onSave}
    >
      {vm && (
        <EditorBody
          vm={vm}
          banner={save.notice}
          onChange={change}
          scope={scope}
          onScope={turnTo}
          onBackToStanding={onBackToStanding}
        />
      )}
    </EditorFrame>
  );
}
