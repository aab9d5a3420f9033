import { useState } from 'react';

import { useT } from '@/core/lang/useT';
import { PulseCta } from '@/ui/button/PulseCta';

import { DayField } from '../../kit/DayField';
import { NoteField } from '../../kit/NoteField';
import { PoSheet } from '../../kit/PoSheet';
import { dateChangeState } from '../../model/tasks';

const REASON_MAX = 500;

interface Props {
  visible: boolean;
  current: string | null;
  onClose: () => void;
  onPick: (day: string, reason: string) => void;
}

export function DateSheet({ current, onPick, ...sheet }: Props) {
  const t = useT();
  const [day, setDay] = useState<string | null>(null);
  const [reason, setReason] = useState('');
  function take(): void {
    if (day) onPick(day, reason.trim());
    setDay(null);
    setReason('');
  }
  return (
    <PoSheet {...sheet} title={t('po.change_date')}>
      <DayField label={t('po.new_date')} value={day} from={0} onChange={setDay} />
      {current && (
        <NoteField
          label={t('po.date_reason')}
          hint={t('po.date_reason_hint')}
          value={reason}
          onChange={setReason}
          max={REASON_MAX}
        />
      )}
      <PulseCta
        label={t('po.use_date')}
        disabled={!dateChangeState(current, day, reason).ok || reason.length > REASON_MAX}
        onPress={take}
      />
    </PoSheet>
  );
}
