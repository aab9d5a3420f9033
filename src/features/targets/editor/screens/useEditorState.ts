import { useCallback, useMemo, useState } from 'react';

import type { Pieces } from '../../pieces';
import { setValue, type TargetEditorState, withEdits } from '../model/editor';

/** What the server has last sent, under what the employee has changed. `restart` drops the changes. */
export function useEditorState(fresh: TargetEditorState | null) {
  const [edited, setEdited] = useState<TargetEditorState | null>(null);
  const state = useMemo(() => fresh && withEdits(fresh, edited), [fresh, edited]);
  const change = useCallback(
    (sku: string, pieces: Pieces) => setEdited((before) => fresh && setValue(withEdits(fresh, before), sku, pieces)),
    [fresh],
  );
  const restart = useCallback(() => setEdited(null), []);
  return { state, change, restart };
}
