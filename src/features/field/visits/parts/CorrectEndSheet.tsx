import { useState } from 'react';

import { useT } from '@/core/lang/useT';
import { TimeField } from '@/ui/form/TimeField';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { Err } from '../../kit/captions';
import { LabelledInput } from '../../kit/LabelledInput';
import { Sheet } from '../../kit/Sheet';
import { useFieldWrite } from '../../kit/useFieldWrite';
import type { CrmVisit } from '../../workday/crmVisit';
import { correctEnd } from '../data/correctEnd';
import { correctErrorOf, endToCorrect, newEndFromPick, REASON_MAX, REASON_MIN } from '../model/endCorrection';
import { recordedTimes } from '../model/visitRows';

function Correction({ visit, onDone }: { visit: CrmVisit; onDone: () => void }) {
  const t = useT();
  const write = useFieldWrite('visits.correct.other', (failure) => {
    const error = correctErrorOf(failure);
    return error && t(`visits.correct.${error}`);
  });
  // after a lost answer the visit may have the new end already
  const [recorded] = useState(visit);
  const [time, setTime] = useState(() => endToCorrect(recorded));
  const [reason, setReason] = useState('');

  async function submit(): Promise<void> {
    const [hour = NaN, minute = NaN] = time.split(':').map(Number);
    const endedAt = newEndFromPick(recorded, hour, minute);
    if (!endedAt) return write.refuse(t('visits.correct.bad_time'));
    if (reason.trim().length < REASON_MIN) return write.refuse(t('visits.correct.reason'));
    const end = await write.send(correctEnd(visit.id, endedAt, reason));
    if (end?.kind === 'done') onDone();
    if (end?.kind === 'earlier') write.refuse(t('visits.correct.already_corrected'));
  }
  return (
    <>
      <TimeField
        label={t('visits.correct.time')}
        value={time}
        onChange={setTime}
        invalid={write.notice === t('visits.correct.bad_time')}
      />
      <LabelledInput
        multiline
        label={t('visits.correct.why')}
        value={reason}
        onChangeText={setReason}
        maxLength={REASON_MAX}
      />
      <Err text={write.notice} />
      <GlassCta label={t('visits.correct.save')} disabled={write.busy} onPress={() => void submit()} />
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
  const [from, to] = recordedTimes(t, visit);
  return (
    <Sheet
      visible={visible}
      onClose={onClose}
      title={t('visits.correct.title')}
      sub={t('visits.correct.sub', { from, to })}
    >
      <Correction visit={visit} onDone={onClose} />
    </Sheet>
  );
}
