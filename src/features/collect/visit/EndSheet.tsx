import { useState } from 'react';

import { collectWrites, noteOf } from '../data/collectWrites';
import { position, usePosition } from '../data/position';
import { Choice } from '../kit/Choice';
import { NoteField } from '../kit/fields';
import { type SheetProps, Shell } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';
import { useCollectWrite } from '../kit/useCollectWrite';

const VISIT_OUTCOMES = ['good', 'late', 'stall', 'refuse'] as const;

/** It leaves the visit when it has closed. */
export function EndSheet({ acc, ...sheet }: SheetProps & { acc: string }) {
  const { t, nav } = useCollect();
  const write = useCollectWrite();
  const place = usePosition(position, sheet.visible);
  const [outcome, setOutcome] = useState<(typeof VISIT_OUTCOMES)[number] | null>(null);
  const [note, setNote] = useState('');
  const [isEnded, setEnded] = useState(false);
  async function submit(): Promise<void> {
    if (!outcome) return write.refuse(t('collect.end_err_outcome'));
    const end = await write.send(collectWrites.visit({ cust_acc: acc, outcome, note: noteOf(note) }, place));
    if (end?.kind === 'done') setEnded(true);
  }
  return (
    <Shell
      {...sheet}
      visible={sheet.visible && !isEnded}
      onClosed={() => isEnded && nav.back()}
      title={t('collect.end_title')}
      button={t('collect.end_save')}
      write={write}
      onSubmit={() => void submit()}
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
