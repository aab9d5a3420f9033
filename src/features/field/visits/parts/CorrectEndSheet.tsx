import { useState } from 'react';

import { useT } from '@/core/lang/useT';
import { TimeField } from '@/ui/form/TimeField';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { Err } from '../../kit/captions';
import { LabelledInput } from '../../kit/LabelledInput';
import { Sheet } from '../../kit/Sheet';
import { useSave } from '../../kit/useSave';
import type { CrmVisit } from '../../workday/crmVisit';
import { correctEnd } from '../data/correctEnd';
import { correctErrorOf, type EndCorrectError, newEndFromPick, REASON_MAX, REASON_MIN } from '../model/endCorrection';
import { timeLabel } from '../model/visitRows';

function Correction({ visit, onDone }: { visit: CrmVisit; onDone: () => void }) {
  const [t, save] = [useT(), useSave()];
  const [time, setTime] = useState('');
  const [reason, setReason] = useState('');
  const [refusal, setRefusal] = useState<EndCorrectError | null>(null);

  function submit(): void {
    const [hour = NaN, minute = NaN] = time.split(':').map(Number);
    const endedAt = newEndFromPick(visit, hour, minute);
    const isShort = reason.trim().length < REASON_MIN;
    setRefusal(endedAt ? (isShort ? 'reason' : null) : 'bad_time');
    if (endedAt && !isShort) save.run(() => correctEnd(visit.id, endedAt, reason), onDone);
  }
  const error = refusal ?? (save.error ? correctErrorOf(save.error) : null);
  return (
    <>
      <TimeField label={t('visits.correct.time')} value={time} onChange={setTime} invalid={error === 'bad_time'} />
      <LabelledInput
        multiline
        label={t('visits.correct.why')}
        value={reason}
        onChangeText={setReason}
        maxLength={REASON_MAX}
      />
      <Err text={error && t(`visits.correct.${error}`)} />
      <GlassCta label={t('visits.correct.save')} disabled={save.busy} onPress={submit} />
    </>
  );
}

export function CorrectEndSheet({
  visit,
  visible,
  onClose,
}: {
  visit: CrmVisit;
  visible: boolean;
  onClose: () => void;
}) {
  const t = useT();
  const sub = t('visits.correct.sub', {
    from: timeLabel(visit.started_at),
    to: timeLabel(visit.ended_at ?? visit.started_at),
  });
  return (
    <Sheet visible={visible} onClose={onClose} title={t('visits.correct.title')} sub={sub}>
      <Correction visit={visit} onDone={onClose} />
    </Sheet>
  );
}
