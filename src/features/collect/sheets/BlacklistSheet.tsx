/*
 * Proposes an account for the blacklist, with a reason that must not be blank. Checks and server
 * answers both end up in `write`, whose notice the shell receives.
 */
import { useState } from 'react';

import { collectWrites } from '../data/collectWrites';
import { NoteField } from '../kit/fields';
import { type SheetProps, Shell } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';
import { useCollectWrite } from '../kit/useCollectWrite';

export function BlacklistSheet({ custAcc, ...sheet }: SheetProps & { custAcc: string }) {
  const { t } = useCollect();
  const write = useCollectWrite();
  const [reason, setReason] = useState('');
  async function submit(): Promise<void> {
    // Trimmed first, so spaces alone are refused before anything is sent.
    if (!reason.trim()) return write.refuse(t('collect.err_reason'));
    const end = await write.send(collectWrites.proposeBlacklist(custAcc, reason.trim()));
    // Only `done` closes the sheet. After any other end it stays open with the typed reason, so
    // the user can read the notice or try again.
    if (end?.kind === 'done') sheet.onClose();
    // the first reason stands, and a second is not added to it
    if (end?.kind === 'earlier') write.refuse(t('collect.blacklist_proposed'));
  }
  return (
    <Shell
      {...sheet}
      title={t('collect.blacklist_propose')}
      button={t('collect.blacklist_propose')}
      write={write}
      onSubmit={() => void submit()}
    >
      <NoteField
        max={300}
        label={t('collect.blacklist_reason')}
        value={reason}
        onChange={setReason}
        invalid={write.notice !== null && !reason.trim()}
      />
    </Shell>
  );
}
