/*
 * Saves a reminder for an account, an invoice or neither, on a chosen day, with an optional repeat
 * and note. The user picks only the day; the time is always 09:00. There is no local check, since
 * every field starts with a value that can be sent or may stay empty.
 */
import { useState } from 'react';

import { addDays, dmy } from '@/core/format/days';
import { DateField } from '@/ui/form/DateField';
import { FormField } from '@/ui/form/FormField';

import { collectWrites, noteOf } from '../data/collectWrites';
import { Choice } from '../kit/Choice';
import { NoteField } from '../kit/fields';
import { type SheetProps, Shell } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';
import { useCollectWrite } from '../kit/useCollectWrite';

/**
 * Days between repeats, as text because `Choice` compares and labels them so. '0' stands for no
 * repeat.
 */
const REPEATS = ['0', '3', '7', '14'];
/**
 * The offset is fixed, so the moment doesn't depend on the phone's time zone: 09:00 here is 06:00
 * UTC.
 */
const reminderAt = (day: string, time: string) => `${day}T${time}:00+03:00`;

export function ReminderSheet({ custAcc, invKey, ...sheet }: SheetProps & { custAcc?: string; invKey?: string }) {
  const { ctx, t, today } = useCollect();
  const write = useCollectWrite();
  // Starts on tomorrow, so the default moment still lies ahead even when 09:00 has passed today.
  const [day, setDay] = useState(addDays(today, 1));
  const [repeat, setRepeat] = useState('0');
  const [note, setNote] = useState('');
  async function save(): Promise<void> {
    // Absent links are sent as null. `Number(repeat) || null` makes '0' null and '7' the number 7,
    // so a repeat of zero days is never sent.
    const end = await write.send(
      collectWrites.reminder({
        cust_acc: custAcc || null,
        inv_key: invKey ?? null,
        at: reminderAt(day, '09:00'),
        repeat_days: Number(repeat) || null,
        note: noteOf(note),
      }),
    );
    if (end?.kind === 'done') sheet.onClose();
  }
  return (
    <Shell
      {...sheet}
      title={t('collect.remind_title')}
      button={t('collect.remind_save')}
      write={write}
      onSubmit={() => void save()}
    >
      <DateField
        inline
        label={t('collect.remind_when')}
        value={day}
        display={dmy(day)}
        onChange={setDay}
        minimumDate={ctx.now}
      />
      <FormField label={t('collect.remind_repeat')}>
        <Choice
          label={t('collect.remind_repeat')}
          values={REPEATS}
          value={repeat}
          textOf={(n) =>
            n === '0' ? t('collect.remind_no_repeat') : ctx.t('collect.remind_days', { count: Number(n), n })
          }
          onChange={setRepeat}
        />
      </FormField>
      <NoteField oneLine label={t('collect.remind_note')} value={note} onChange={setNote} />
    </Shell>
  );
}
