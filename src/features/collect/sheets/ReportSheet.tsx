/*
 * Reports a problem with one invoice: a reason, a note that some reasons demand, and the user's
 * position if there is one. The local checks run in order, reason first, so only one notice is set
 * at a time. An invoice that already has a report can be noticed in two ways, and both show the
 * same text.
 */
import { useState } from 'react';

import { collectWrites, noteOf } from '../data/collectWrites';
import { grantedPosition, usePosition } from '../data/position';
import { needsNote, REPORT_REASONS, type ReportReason } from '../data/reports';
import { Choice } from '../kit/Choice';
import { NoteField } from '../kit/fields';
import { type SheetProps, Shell } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';
import { useCollectWrite } from '../kit/useCollectWrite';

export function ReportSheet({ invKey, ...sheet }: SheetProps & { invKey: string }) {
  const { t } = useCollect();
  // The first way: the server refuses the write and names the state in its details. The second is
  // the `earlier` end in `submit`.
  const write = useCollectWrite(({ details }) =>
    details['state'] === 'already_reported' ? 'collect.rep_err_reported' : null,
  );
  // Sent as it stands at that moment. `submit` doesn't check it or wait for it, so a report isn't
  // held up by a missing position.
  const place = usePosition(grantedPosition);
  const [reason, setReason] = useState<ReportReason | null>(null);
  const [note, setNote] = useState('');
  async function submit(): Promise<void> {
    if (!reason) return write.refuse(t('collect.rep_err_reason'));
    // Spaces don't count as a note. This exact text also marks the note field invalid below.
    if (needsNote(reason) && !note.trim()) return write.refuse(t('collect.rep_err_note'));
    const end = await write.send(collectWrites.report({ key: invKey, reason, note: noteOf(note) }, place));
    if (end?.kind === 'done') sheet.onClose();
    // an invoice has one report, so a corrected one is not added to it
    if (end?.kind === 'earlier') write.refuse(t('collect.rep_err_reported'));
  }
  return (
    <Shell
      {...sheet}
      title={t('collect.rep_button')}
      button={t('collect.rep_send')}
      write={write}
      onSubmit={() => void submit()}
    >
      <Choice
        label={t('collect.reason')}
        values={REPORT_REASONS}
        value={reason}
        textOf={(each) => t(`collect.rep_reason_${each}`)}
        onChange={setReason}
      />
      <NoteField
        max={300}
        label={t('collect.note')}
        value={note}
        onChange={setNote}
        invalid={write.notice === t('collect.rep_err_note')}
      />
    </Shell>
  );
}
