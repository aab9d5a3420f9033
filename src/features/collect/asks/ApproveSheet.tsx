/*
 * Lets a request be approved or rejected with an optional note, and for a discount also with a
 * different percentage. The verdict decides which fields are shown, what the button says and
 * whether a percentage is sent. Submitting goes through the request write, which also drives the
 * shell.
 */
import { useState } from 'react';

import { iqd } from '@/ui/looks/collect/collectText';
import { KV } from '@/ui/looks/collect/KV';

import { parsePercent, percentInput } from '../data/amounts';
import { collectWrites, noteOf, type RequestKind } from '../data/collectWrites';
import { discountValue } from '../data/discount';
import type { DiscountRequest } from '../data/requestReads';
import { Choice } from '../kit/Choice';
import { NoteField, PercentField } from '../kit/fields';
import { type SheetProps, Shell } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';
import { useRequestWrite } from '../kit/useCollectWrite';

interface Props extends SheetProps {
  kind: RequestKind;
  id: number;
  status: string;
  /** Of a discount: the owner may grant another percentage. */
  discount?: DiscountRequest;
}

export function ApproveSheet({ kind, id, status, discount, ...sheet }: Props) {
  const { ctx, t } = useCollect();
  // Takes the status the request had when shown, and gets the closing function as well.
  const write = useRequestWrite(status, sheet.onClose);
  const [verdict, setVerdict] = useState<'approve' | 'reject'>('approve');
  // Starts from the percentage asked for, so approving without an edit grants exactly that; a
  // request for 5 starts as the text 5.
  const [typed, setTyped] = useState(String(discount?.wanted_pct ?? ''));
  const [note, setNote] = useState('');
  const approve = verdict === 'approve';
  // Three outcomes matter here: undefined means that no percentage applies, null that the typed
  // text is not acceptable, and a number is what will be granted. Rejecting gives undefined, so a
  // bad entry left in the field cannot block it.
  const pct = discount && approve ? parsePercent(typed) : undefined;
  async function submit(): Promise<void> {
    // Stops before anything is sent; the strict test lets undefined through.
    if (pct === null) return write.refuse(t('collect.err_refused'));
    const end = await write.send(collectWrites.decide(kind, id, { approve, pct, note: noteOf(note) }));
    // Any other ending leaves the sheet open with what was typed.
    if (end?.kind === 'done') sheet.onClose();
  }
  // The discount's value follows the typing and is worked out with 0 percent while the entry is
  // not acceptable.
  return (
    <Shell
      {...sheet}
      title={t('collect.decide')}
      button={t(`collect.confirm_${verdict}`)}
      write={write}
      onSubmit={() => void submit()}
    >
      <Choice
        label={t('collect.decide')}
        values={['approve', 'reject']}
        value={verdict}
        textOf={(each) => t(`collect.${each}`)}
        onChange={setVerdict}
      />
      {discount && approve && (
        <>
          <PercentField
            label={t('collect.disc_approved')}
            value={typed}
            onChange={(text) => setTyped(percentInput(text))}
            invalid={pct === null}
          />
          <KV k={t('collect.money_discount')} v={iqd(ctx, discountValue(discount.paying_iqd, pct ?? 0))} strong />
        </>
      )}
      <NoteField max={300} label={t('collect.note')} value={note} onChange={setNote} />
    </Shell>
  );
}
