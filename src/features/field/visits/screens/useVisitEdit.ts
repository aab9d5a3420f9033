import { useState } from 'react';

import { pickedStages } from '../../base/adoptionPicks';
import { queueAdoption } from '../../clientbook/profileWrites';
import { useFieldWrite } from '../../kit/useFieldWrite';
import type { CrmVisit } from '../../workday/crmVisit';
import { visitWrites } from '../../workday/visitWrites';
import { dropDraft, leftOverDraft } from '../model/visitDraft';
import { editedFields, type EditForm, editFormOf, withTyped } from '../model/visitEdit';

/** The form of an ended visit. It is open at once where this phone still has words for a visit that another has ended. */
export function useVisitEdit(visit: CrmVisit, visitKey: string, mayEdit: boolean) {
  const write = useFieldWrite('visits.saveFailed');
  const [leftOver, setLeftOver] = useState(() => (mayEdit ? leftOverDraft(visitKey) : null));
  const known = leftOver ? withTyped(visit, leftOver) : visit;
  // filled when the editing begins, so that no later answer replaces what is typed
  const [form, setForm] = useState<EditForm | null>(() => leftOver && editFormOf(known));

  function close(): void {
    setForm(null);
    if (!leftOver) return;
    setLeftOver(null);
    dropDraft(visitKey);
  }
  async function handleSave(typed: EditForm): Promise<void> {
    const samples = leftOver && { samples_given: known.samples_given };
    const fields = { ...editedFields(typed, known.metadata), ...samples };
    if ((await write.send(visitWrites.update({ visitId: visitKey, ...fields })))?.kind !== 'done') return;
    if (leftOver) queueAdoption({ clientId: visit.client_id, rows: pickedStages(leftOver.picks) });
    close();
  }
  return {
    form,
    isLeftOver: leftOver !== null,
    write,
    edit: (change: (before: EditForm) => Partial<EditForm>) =>
      setForm((typed) => {
        const before = typed ?? editFormOf(known);
        return { ...before, ...change(before) };
      }),
    close,
    handleSave: (typed: EditForm) => void handleSave(typed),
  };
}
