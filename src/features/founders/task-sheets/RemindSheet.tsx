import { useState } from 'react';

import { useNow } from '@/core/feature/useNow';
import { clock } from '@/platform/clock/clock';
import { TextLine } from '@/ui/form/TextLine';

import { useBoardCopy } from '../copy/useBoardCopy';
import { firstReminderDay, REMIND_CHIPS, type RemindChip, remindAtFor } from '../data/due';
import { useFoundersWrite } from '../data/foundersWrite';
import { useFoundersSelf } from '../data/me';
import { Chips } from '../kit/Chips';
import { FieldLabel } from '../kit/FieldLabel';
import { ContextLine } from '../kit/IconNote';
import { Quiet } from '../kit/Quiet';
import { SwitchRow } from '../kit/SwitchRow';
import { DayPicker } from './DayPicker';
import { FormBody } from './FormBody';
import { FormSheet, type FormTools } from './FormSheet';
import { createReminder, recipientChips, type Recipients, reminderBody, type RemindTarget, whenCopy } from './reminder';

const MAX_NOTE = 500;

interface Props {
  /** Null while the sheet is closed. */
  target: RemindTarget | null;
  onClose: () => void;
  /** It was saved, and told whether that hides the alert. */
  onDone?: (hidden: boolean) => void;
}

/** Sets a reminder about an alert or a task. */
export function RemindSheet({ target, onClose, onDone }: Props) {
  const { t } = useBoardCopy();
  return (
    <FormSheet target={target} title={t('founders.remind_title')} onClose={onClose}>
      {(about, tools) => (
        <RemindForm
          target={about}
          tools={tools}
          onDone={(hidden) => {
            onDone?.(hidden);
            onClose();
          }}
        />
      )}
    </FormSheet>
  );
}

interface FormProps {
  target: RemindTarget;
  tools: FormTools;
  onDone: (hidden: boolean) => void;
}

function RemindForm({ target, tools: { picksDay, setPicksDay }, onDone }: FormProps) {
  const { t, r, lang } = useBoardCopy();
  const self = useFoundersSelf().data ?? { employee_id: '', founders: [] };
  const now = useNow();
  const write = useFoundersWrite();
  const [chip, setChip] = useState<RemindChip>('tomorrow');
  const [day, setDay] = useState<string | null>(null);
  const [note, setNote] = useState('');
  const [recipients, setRecipients] = useState<Recipients>('me');
  const [hideAlert, setHideAlert] = useState(true);
  const at = remindAtFor(chip, now, day);

  async function submit(): Promise<void> {
    // the sheet may have been open since yesterday
    const moment = remindAtFor(chip, clock.now(), day);
    if (!moment) return;
    const body = reminderBody(target, { note, at: moment, recipients, hideAlert });
    if ((await write.send(createReminder(body)))?.kind === 'done') onDone(body.hide_alert);
  }
  function choose(next: RemindChip): void {
    setChip(next);
    if (next === 'pick') setPicksDay(true);
  }

  if (picksDay) {
    return (
      <DayPicker
        title={t('founders.remind_day')}
        value={day}
        minimum={firstReminderDay(now)}
        onPick={(picked) => {
          setDay(picked);
          setPicksDay(false);
        }}
      />
    );
  }
  return (
    <FormBody
      title={t('founders.remind_title')}
      write={write}
      submit={t('founders.remind_set')}
      disabled={!at}
      onSubmit={() => void submit()}
    >
      <ContextLine icon={target.icon ?? 'bell'} text={target.title} />
      <FieldLabel text={t('founders.remind_when')} />
      <Chips
        options={REMIND_CHIPS.map((key) => ({ key, label: t(`founders.remind_${key}`) }))}
        value={chip}
        onChange={choose}
      />
      <Quiet text={at ? r(whenCopy(at, lang, now)) : t('founders.remind_no_day')} />
      <FieldLabel text={t('founders.remind_who')} />
      <Chips
        options={recipientChips(self, lang).map(({ value, label }) => ({ key: value, label: r(label) }))}
        value={recipients}
        onChange={setRecipients}
      />
      <FieldLabel text={t('founders.remind_note')} />
      <TextLine label={t('founders.remind_note')} value={note} maxLength={MAX_NOTE} onChange={setNote} />
      {target.alertId ? (
        <SwitchRow
          label={t('founders.remind_hide')}
          hint={t('founders.remind_hide_hint')}
          value={hideAlert}
          onChange={setHideAlert}
        />
      ) : null}
    </FormBody>
  );
}
