import { useState } from 'react';

import { cryptoUuid } from '@/core/storage/randomValues';

import { collectWrites, noteOf, placeOf } from '../data/collectWrites';
import { grantedPosition, usePosition } from '../data/position';
import { needsNote, REPORT_REASONS, type ReportReason } from '../data/reports';
import { useCollectWrite } from '../data/useCollectWrite';
import { Choice } from '../kit/Choice';
import { NoteField } from '../kit/fields';
import { type SheetProps, Shell } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';

/** Mount it anew for each opening: under an old reference a second report would be answered with the first. */
export function ReportSheet({ invKey, ...sheet }: SheetProps & { invKey: string }) {
  const { t } = useCollect();
  const write = useCollectWrite();
  const place = usePosition(grantedPosition);
  const [client_ref] = useState(() => cryptoUuid());
  const [reason, setReason] = useState<ReportReason | null>(null);
  const [note, setNote] = useState('');
  function submit(): void {
    if (!reason) return write.refuse('collect.rep_err_reason');
    if (needsNote(reason) && !note.trim()) return write.refuse('collect.rep_err_note');
    write.send(() => collectWrites.report({ client_ref, key: invKey, reason, note: noteOf(note), ...placeOf(place) }), {
      onSuccess: sheet.onClose,
      errorOf: ({ details }) => (details['state'] === 'already_reported' ? 'collect.rep_err_reported' : null),
    });
  }
  return (
    <Shell {...sheet} title={t('collect.rep_button')} button={t('collect.rep_send')} write={write} onSubmit={submit}>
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
        invalid={write.error === 'collect.rep_err_note'}
      />
    </Shell>
  );
}
