/*
 * Sets a manual rating on an account or hands it back to the automatic one. The form starts from
 * the current override, and a manual level needs a reason while `auto` needs none.
 */
import { useState } from 'react';

import type { AccountData } from '../data/accountReads';
import { collectWrites } from '../data/collectWrites';
import { Choice } from '../kit/Choice';
import { NoteField } from '../kit/fields';
import { type SheetProps, Shell } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';
import { useCollectWrite } from '../kit/useCollectWrite';

/**
 * `auto` is a choice of this form only and goes to the server as null.
 */
const LEVELS = ['good', 'slow', 'problem', 'auto'] as const;

export function RatingSheet({ account: { cust_acc, rating }, ...sheet }: SheetProps & Pick<AccountData, 'account'>) {
  const { t } = useCollect();
  const write = useCollectWrite();
  // No override, or a level that isn't in the list, starts the form on `auto`.
  const [level, setLevel] = useState(LEVELS.find((each) => each === rating?.override?.level) ?? 'auto');
  // Kept here, not in the field, so a switch to `auto` and back doesn't lose the typed reason.
  const [reason, setReason] = useState(rating?.override?.reason ?? '');
  const isAuto = level === 'auto';
  async function submit(): Promise<void> {
    if (!isAuto && !reason.trim()) return write.refuse(t('collect.err_reason'));
    // On `auto` both values go as null, even if a reason is still held in state from before, so
    // clearing an override never carries an old reason with it.
    const end = await write.send(collectWrites.rating(cust_acc, isAuto ? null : level, isAuto ? null : reason.trim()));
    if (end?.kind === 'done') sheet.onClose();
  }
  return (
    <Shell
      {...sheet}
      title={t('collect.rating_change')}
      button={t('collect.rating_save')}
      write={write}
      onSubmit={() => void submit()}
    >
      <Choice
        label={t('collect.rating')}
        values={LEVELS}
        value={level}
        textOf={(each) => t(each === 'auto' ? 'collect.rating_clear' : `collect.rating_${each}`)}
        onChange={setLevel}
      />
      {!isAuto && (
        <NoteField
          max={300}
          label={t('collect.rating_reason')}
          value={reason}
          onChange={setReason}
          invalid={write.notice !== null && !reason.trim()}
        />
      )}
    </Shell>
  );
}
