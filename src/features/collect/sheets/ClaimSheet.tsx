/*
 * Takes a cash amount for one invoice, checks it against what is still owed, and sends it as a
 * claim. The check here only saves a round trip: the server may still refuse an amount that fits,
 * and that refusal shows the same text as the local one.
 */
import { useState } from 'react';

import { useAsSent } from '@/core/feature/useAsSent';
import { readWhole } from '@/core/format/typed';
import { iqd } from '@/ui/looks/collect/collectText';
import { KV } from '@/ui/looks/collect/KV';

import { collectWrites, noteOf } from '../data/collectWrites';
import { MoneyField, NoteField } from '../kit/fields';
import { type SheetProps, Shell } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';
import { useCollectWrite } from '../kit/useCollectWrite';

/** Cash taken for one invoice. */
export function ClaimSheet({ invKey, remaining: now, ...sheet }: SheetProps & { invKey: string; remaining: number }) {
  const { ctx, t } = useCollect();
  // the server counts earlier claims too
  const write = useCollectWrite(({ code }) => (code === 'validation_failed' ? 'collect.err_amount' : null));
  // The sum on show and the limit in `submit` both use this `remaining`, not the raw prop, so the
  // user is checked against the figure they see.
  const [remaining, send] = useAsSent(now, write.send);
  const [typed, setTyped] = useState('');
  const [note, setNote] = useState('');
  async function submit(): Promise<void> {
    // Empty or unreadable text becomes 0, which the next line refuses.
    const amount = readWhole(typed) ?? 0;
    // The full debt is allowed. With 50000 remaining, 50000 passes, while 50001 and 0 are refused.
    if (amount <= 0 || amount > remaining) return write.refuse(t('collect.err_amount'));
    const end = await send(collectWrites.claim({ key: invKey, amount, method: 'cash', note: noteOf(note) }));
    if (end?.kind === 'done') sheet.onClose();
  }
  return (
    <Shell
      {...sheet}
      title={t('collect.claim_button')}
      button={t('collect.claim_send')}
      write={write}
      onSubmit={() => void submit()}
    >
      <KV k={t('collect.inv_remaining')} v={iqd(ctx, remaining)} strong />
      <MoneyField
        label={t('collect.inv_amount')}
        value={typed}
        onChange={setTyped}
        invalid={write.notice === t('collect.err_amount')}
      />
      <NoteField oneLine label={t('collect.note')} value={note} onChange={setNote} />
    </Shell>
  );
}
