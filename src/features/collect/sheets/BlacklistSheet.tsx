import { useState } from 'react';

import { collectWrites } from '../data/collectWrites';
import { useCollectWrite } from '../data/useCollectWrite';
import { NoteField } from '../kit/fields';
import { type SheetProps, Shell } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';

export function BlacklistSheet({ custAcc, ...sheet }: SheetProps & { custAcc: string }) {
  const { t } = useCollect();
  const write = useCollectWrite();
  const [reason, setReason] = useState('');
  function submit(): void {
    if (!reason.trim()) return write.refuse('collect.err_reason');
    write.send(() => collectWrites.proposeBlacklist(custAcc, reason.trim()), { onSuccess: sheet.onClose });
  }
  return (
    <Shell
      {...sheet}
      title={t('collect.blacklist_propose')}
      button={t('collect.blacklist_propose')}
      write={write}
      onSubmit={submit}
    >
      <NoteField
        max={300}
        label={t('collect.blacklist_reason')}
        value={reason}
        onChange={setReason}
        invalid={write.error !== null && !reason.trim()}
      />
    </Shell>
  );
}
