import { useState } from 'react';

import { cryptoUuid } from '@/core/storage/randomValues';

import { collectWrites, noteOf, placeOf } from '../data/collectWrites';
import { position, usePosition } from '../data/position';
import { useCollectWrite } from '../data/useCollectWrite';
import { Choice } from '../kit/Choice';
import { NoteField } from '../kit/fields';
import { type SheetProps, Shell } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';

const VISIT_OUTCOMES = ['good', 'late', 'stall', 'refuse'] as const;

/** Stays mounted once it was opened, so that one visit has one reference. It leaves the visit when it has closed. */
export function EndSheet({ acc, ...sheet }: SheetProps & { acc: string }) {
  const { t, nav } = useCollect();
  const write = useCollectWrite();
  const place = usePosition(position);
  const [client_ref] = useState(() => cryptoUuid());
  const [outcome, setOutcome] = useState<(typeof VISIT_OUTCOMES)[number] | null>(null);
  const [note, setNote] = useState('');
  const [isEnded, setEnded] = useState(false);
  function submit(): void {
    if (!outcome) return write.refuse('collect.end_err_outcome');
    write.send(
      () => collectWrites.visit({ client_ref, cust_acc: acc, outcome, note: noteOf(note), ...placeOf(place) }),
      { onSuccess: () => setEnded(true) },
    );
  }
  return (
    <Shell
      {...sheet}
      visible={sheet.visible && !isEnded}
      onClosed={() => isEnded && nav.back()}
      title={t('collect.end_title')}
      button={t('collect.end_save')}
      write={write}
      onSubmit={submit}
    >
      <Choice
        label={t('collect.end_title')}
        values={VISIT_OUTCOMES}
        value={outcome}
        textOf={(each) => t(`collect.outcome_${each}`)}
        onChange={setOutcome}
      />
      <NoteField label={t('collect.note')} value={note} onChange={setNote} />
    </Shell>
  );
}
