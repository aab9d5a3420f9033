import { useState } from 'react';

import { isolateNumber } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { clock as time } from '@/platform/clock/clock';
import { timePicker } from '@/platform/time-picker/timePicker';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { localDateStr } from '../../base/localDays';
import { Err } from '../../kit/captions';
import { IconRow } from '../../kit/IconRow';
import { LabelledInput } from '../../kit/LabelledInput';
import { Onward } from '../../kit/Onward';
import { Sheet } from '../../kit/Sheet';
import { TextLink } from '../../kit/TextLink';
import { useFieldWrite } from '../../kit/useFieldWrite';
import { baghdadToday } from '../../workday/dayPlan';
import { clock, firstVisitTime, todayAt } from '../../workday/visitTimes';
import { type Reminder, saveReminder } from '../data/reminder';
import { NextVisitPicker, nineOn } from '../NextVisitPicker';

interface Props {
  client: { readonly id: string; readonly name: string };
  current: Reminder | null;
  /** The client's time today. */
  time: number | null;
  onClose: () => void;
}

export const ReminderSheet = ({ visible, ...form }: Props & { visible: boolean }) => (
  <Sheet visible={visible} onClose={form.onClose} title={useT()('clientTools.reminderTitle')}>
    <Form {...form} />
  </Sheet>
);

function Form({ client, current, time: stored, onClose }: Props) {
  const t = useT();
  const write = useFieldWrite('clientTools.failed');
  // what is untouched follows the reminder, which may arrive after the sheet has opened
  const [date = current?.date ?? null, setDate] = useState<string | null>();
  const [note = current?.note ?? '', setNote] = useState<string>();
  const [at = stored, setAt] = useState<number | null>();

  function pickDay(moment: Date | null): void {
    setDate(moment && localDateStr(moment));
    setAt(null); // a time is always today's
  }
  async function pickTime(): Promise<void> {
    const picked = await timePicker.pick(firstVisitTime(at ?? time.now()));
    if (picked) setAt(todayAt(picked));
  }
  async function save(wanted: Pick<Parameters<typeof saveReminder>[0], 'date' | 'note' | 'time'>): Promise<void> {
    const end = await write.send(saveReminder({ client, current, ...wanted }));
    if (end?.kind === 'done') onClose();
  }
  return (
    <>
      <NextVisitPicker fromToday value={date ? nineOn(date) : null} onChange={pickDay} />
      {date === baghdadToday() && (
        <IconRow
          icon="time-outline"
          tone="amber"
          title={
            at === null ? t('myDay.visitTime.change') : t('myDay.visitTime.current', { time: isolateNumber(clock(at)) })
          }
          sub={t('myDay.visitTime.hint')}
          end={<Onward />}
          onPress={() => void pickTime()}
        />
      )}
      <LabelledInput inside label={t('clientTools.note')} value={note} onChangeText={setNote} maxLength={200} />
      <Err text={write.notice} />
      <GlassCta
        icon="checkmark"
        label={t('clientTools.save')}
        disabled={write.busy || !date}
        onPress={() => void save({ date, note, time: at })}
      />
      {current && (
        <TextLink
          tone="red"
          icon="trash-outline"
          label={t('clientTools.clear')}
          onPress={() => void save({ date: null })}
        />
      )}
    </>
  );
}
