import { useState } from 'react';

import type { AccountData } from '../data/accountReads';
import { collectWrites } from '../data/collectWrites';
import { useCollectWrite } from '../data/useCollectWrite';
import { Choice } from '../kit/Choice';
import { NoteField } from '../kit/fields';
import { type SheetProps, Shell } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';

const LEVELS = ['good', 'slow', 'problem', 'auto'] as const;

export function RatingSheet({ account: { cust_acc, rating }, ...sheet }: SheetProps & Pick<AccountData, 'account'>) {
  const { t } = useCollect();
  const write = useCollectWrite();
  const [level, setLevel] = useState(LEVELS.find((each) => each === rating?.override?.level) ?? 'auto');
  const [reason, setReason] = useState(rating?.override?.reason ?? '');
  const isAuto = level === 'auto';
  function submit(): void {
    if (!isAuto && !reason.trim()) return write.refuse('collect.err_reason');
    write.send(() => collectWrites.rating(cust_acc, isAuto ? null : level, isAuto ? null : reason.trim()), {
      onSuccess: sheet.onClose,
    });
  }
  return (
    <Shell
      {...sheet}
      title={t('collect.rating_change')}
      button={t('collect.rating_save')}
      write={write}
      onSubmit={submit}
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
          invalid={write.error !== null && !reason.trim()}
        />
      )}
    </Shell>
  );
}
