import { useRef, useState } from 'react';

import { ask } from '@/core/feature/ask';
import type { SendEnd } from '@/core/feature/onlineWrite';
import type { Point } from '@/core/format/metresBetween';

import type { Invoice } from '../data/accountReads';
import { type Collection, collectWrites, createdId, isPaymentOpen } from '../data/collectWrites';
import { type PickedLine, pickedLines } from '../data/money';
import { useCollect } from '../kit/useCollect';
import { useCollectWrite } from '../kit/useCollectWrite';
import { collectReceiptPath } from '../links';
import type { Picks } from './usePicks';

interface Draft {
  readonly n: number;
  readonly of: Picks['picks'];
  readonly lines: readonly PickedLine[];
}

/** The payment that a visit is taking: its lines, its sheet, and what is known of its fate. */
export function useCollecting(acc: string, invoices: readonly Invoice[], { picks, clear, hasUnreadablePart }: Picks) {
  const { t, nav } = useCollect();
  const write = useCollectWrite();
  const [draft, setDraft] = useState<Draft | null>(null);
  const [visible, setVisible] = useState(false);
  const [isUnsure, setUnsure] = useState(() => isPaymentOpen(acc));
  const [isStopped, setStopped] = useState(false);
  const [collectedNow, setCollectedNow] = useState<readonly number[]>([]);
  const saved = useRef<Extract<SendEnd, { kind: 'done' | 'earlier' }> | null>(null);

  // after a lost answer the account may show the invoices as paid, and the same payment must still be there to send again
  const kept = isUnsure && draft?.of === picks ? draft : null;
  const lines = kept?.lines ?? pickedLines(invoices, picks);
  const hasUnreadable = invoices.some(hasUnreadablePart);

  function open(): void {
    setStopped(hasUnreadable);
    if (hasUnreadable) return;
    if (!kept) write.refuse(null); // what was said of the last payment
    // the same sheet for as long as the same is paid: after a failure it still has the discount and the note
    const n = draft?.of === picks ? draft.n : (draft?.n ?? 0) + 1;
    setDraft(kept ?? { n, of: picks, lines });
    setVisible(true);
  }

  async function onSend(collection: Collection, place: Point | null): Promise<void> {
    if (saved.current) return; // a tap on the sheet as it slides away
    const end = await write.send(collectWrites.receipt(collection, place));
    // after a refusal the lines are read anew
    if (end) setUnsure(end.kind === 'unsure' && !end.isUntold);
    if (end?.kind !== 'done' && end?.kind !== 'earlier') return;
    saved.current = end;
    const id = createdId(end.answer, 'receipt');
    if (id) setCollectedNow((ids) => [...ids, id]);
    setVisible(false);
    clear();
  }

  async function showReceipt(): Promise<void> {
    const end = saved.current;
    saved.current = null;
    if (end?.kind === 'earlier')
      await ask({
        title: t('collect.earlier_title'),
        body: t(end.isSame ? 'collect.earlier_same' : 'collect.earlier_body'),
        buttons: [{ key: 'show', label: t('collect.earlier_show') }],
      });
    const id = end && createdId(end.answer, 'receipt');
    if (id) nav.open(collectReceiptPath(id));
  }

  const sheet = { visible, write, onSend, onClose: () => setVisible(false), onClosed: () => void showReceipt() };
  const doubt = isUnsure ? 'collect.visit_unsure' : null;
  return {
    lines,
    error: isStopped && hasUnreadable ? 'collect.err_amount' : doubt,
    collectedNow,
    draft,
    open,
    sheet,
  } as const;
}
