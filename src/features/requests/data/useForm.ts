import { useState } from 'react';

import { parseFieldErrors } from '@/core/feature/refusal';
import { useNav } from '@/core/feature/useNav';

import { REQUESTS_PATH } from '../links';
import type { ServicesView } from '../useServices';
import { missingFilesKey, withUsableFiles } from './formFiles';
import { createSender, type EditTarget, type SendResult } from './requestSender';

type Refusal = Extract<SendResult, { ok: false }>;

/**
 * What every form of a request needs around its draft. Call it only once the data may be read: the row to correct is
 * looked up when the form opens, and a form that started empty would replace it.
 */
export function useForm({ snapshot, outbox, online, inert }: ServicesView, type: string, edit: string | null) {
  const nav = useNav(inert);
  const [{ editRow, filesNote }] = useState(() => {
    const row = snapshot.gated ? undefined : snapshot.local.find(({ id, type: of }) => id === edit && of === type);
    if (!row) return { editRow: null, filesNote: null };
    const usable = withUsableFiles(row, outbox.statusOf);
    return { editRow: usable, filesNote: missingFilesKey(row, usable) };
  });
  const [sender] = useState(() => createSender(outbox));
  const [sent, setSent] = useState(false);
  const [attempts, setAttempts] = useState(0);
  const [failure, setFailure] = useState<Refusal | null>(null);
  const [savedOffline, setSavedOffline] = useState(false);

  function submit(send: () => SendResult): void {
    if (sent) return;
    const result: SendResult = inert ? { ok: true, rowId: 'inert' } : send();
    if (!result.ok) {
      if (result.error !== 'busy') setFailure(result);
      return;
    }
    setSent(true);
    setFailure(null);
    if (online) nav.back();
    else setSavedOffline(true);
  }

  const editTarget: EditTarget | null = editRow && { rowId: editRow.id, status: editRow.status };
  return {
    editRow,
    /** The text that says why files of the edited request are not in the form. */
    filesNote,
    editTarget,
    sender,
    sent,
    /** Send was pressed: from then on the form says what is missing. */
    tried: attempts > 0,
    attempts,
    setTried: (): void => setAttempts((count) => count + 1),
    failure,
    savedOffline,
    /** What the server found fault with when the request came back. */
    serverFields: parseFieldErrors(editRow?.conflict),
    submit,
    back: nav.back,
    leaveSaved(showRequests: boolean): void {
      setSavedOffline(false);
      if (showRequests) nav.replace(REQUESTS_PATH);
      else nav.back();
    },
  };
}

export type FormState = ReturnType<typeof useForm>;
