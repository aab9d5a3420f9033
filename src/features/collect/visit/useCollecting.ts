import { useRef, useState } from 'react';

import { ask } from '@/core/feature/ask';
import { useSend } from '@/core/feature/useSend';
import type { TextKey } from '@/core/lang/i18n';

import type { Invoice } from '../data/accountReads';
import type { Collection } from '../data/collectWrites';
import { type PickedLine, pickedLines } from '../data/money';
import { useCollect } from '../kit/useCollect';
import { collectReceiptPath } from '../links';
import { type AttemptEnd, createAttempt } from './attempt';
import type { Picks } from './usePicks';

interface Draft {
  readonly n: number;
  readonly of: Picks['picks'];
  readonly lines: readonly PickedLine[];
}

/** The payment that a visit is taking: its lines, its sheet, and what is known of its fate. */
export function useCollecting(invoices: readonly Invoice[], { picks, clear }: Picks) {
  const { t, nav } = useCollect();
  const { busy, run } = useSend();
  const [attempt] = useState(() => createAttempt());
  const [draft, setDraft] = useState<Draft | null>(null);
  const [visible, setVisible] = useState(false);
  const [isUnsure, setUnsure] = useState(false);
  const [collectedNow, setCollectedNow] = useState<readonly number[]>([]);
  const answered = useRef<Exclude<AttemptEnd, { kind: 'failed' }> | null>(null);

  // after a lost answer the account may show the invoices as paid, and the same payment must still be there to send again
  const kept = isUnsure && draft?.of === picks ? draft : null;
  const lines = kept?.lines ?? pickedLines(invoices, picks);

  function open(): void {
    setDraft(kept ?? { n: (draft?.n ?? 0) + 1, of: picks, lines });
    setVisible(true);
  }

  async function onSend(collection: Collection): Promise<TextKey | null> {
    if (answered.current) return null; // a tap on the sheet as it slides away
    const end = await run(() => attempt(collection));
    if (!end) return null;
    if (end.kind === 'failed') {
      if (end.key === 'collect.err_unsure') setUnsure(true);
      return end.key;
    }
    answered.current = end;
    setCollectedNow((ids) => [...ids, end.id]);
    setUnsure(false);
    setVisible(false);
    clear();
    return null;
  }

  async function showReceipt(): Promise<void> {
    const end = answered.current;
    answered.current = null;
    if (end?.kind === 'earlier')
      await ask({
        title: t('collect.earlier_title'),
        body: t('collect.earlier_body'),
        buttons: [{ key: 'show', label: t('collect.earlier_show') }],
      });
    if (end) nav.open(collectReceiptPath(end.id));
  }

  const sheet = { visible, busy, onSend, onClose: () => setVisible(false), onClosed: () => void showReceipt() };
  return { lines, isUnsure, collectedNow, draft, open, sheet };
}
