import { useState } from 'react';

import { readWhole } from '@/core/format/typed';
import { iqd } from '@/ui/looks/collect/collectText';
import { KV } from '@/ui/looks/collect/KV';

import { collectWrites, noteOf } from '../data/collectWrites';
import { useCollectWrite } from '../data/useCollectWrite';
import { MoneyField, NoteField } from '../kit/fields';
import { type SheetProps, Shell } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';

/** Cash taken for one invoice. A claim has no reference, so a kept amount would easily be sent twice: it opens empty. */
export function ClaimSheet({ invKey, remaining, ...sheet }: SheetProps & { invKey: string; remaining: number }) {
  const { ctx, t } = useCollect();
  const write = useCollectWrite();
  const [typed, setTyped] = useState('');
  const [note, setNote] = useState('');
  function submit(): void {
    const amount = readWhole(typed) ?? 0;
    if (amount <= 0 || amount > remaining) return write.refuse('collect.err_amount');
    write.send(() => collectWrites.claim({ key: invKey, amount, method: 'cash', note: noteOf(note) }), {
      onSuccess: sheet.onClose,
      // the server counts earlier claims too
      errorOf: ({ code }) => (code === 'validation_failed' ? 'collect.err_amount' : null),
    });
  }
  return (
    <Shell
      {...sheet}
      title={t('collect.claim_button')}
      button={t('collect.claim_send')}
      write={write}
      onSubmit={submit}
    >
      <KV k={t('collect.inv_remaining')} v={iqd(ctx, remaining)} strong />
      <MoneyField
        label={t('collect.inv_amount')}
        value={typed}
        onChange={setTyped}
        invalid={write.error === 'collect.err_amount'}
      />
      <NoteField oneLine label={t('collect.note')} value={note} onChange={setNote} />
    </Shell>
  );
}
