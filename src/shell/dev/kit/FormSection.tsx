/*
 * Runs a leave request form from local state, with nothing sent anywhere. Each input has its own
 * state, and the render derives from it the two mistakes, too many days and no cover, which mark
 * their inputs, fill the error texts and disable the send bar. Once both are gone, a press sets
 * sent and the bar turns busy. Tabs keeps a separate state, so switching a tab leaves the form
 * untouched.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { formatDate } from '@/core/format/dates';
import { currentLanguage } from '@/core/lang/i18n';
import { Chips } from '@/ui/form/Chips';
import { DateField } from '@/ui/form/DateField';
import { FieldError } from '@/ui/form/FieldError';
import { FieldLabel } from '@/ui/form/FieldLabel';
import { KindList } from '@/ui/form/KindList';
import { Segmented } from '@/ui/form/Segmented';
import { TextArea } from '@/ui/form/TextArea';
import { TextLine } from '@/ui/form/TextLine';
import { StepBars } from '@/ui/list/StepBars';
import { StickyBar } from '@/ui/page/StickyBar';

import { useSay } from './useSay';

/**
 * Feeds both the check and the error message, so the number shown is the number enforced.
 */
const DAYS_LEFT = 9;

/** A leave request that can be filled in and sent, with a mistake to begin with. */
export function FormSection() {
  const say = useSay();
  const [kind, setKind] = useState('annual');
  const [length, setLength] = useState('days');
  // Dates are held as year-month-day text. That form sorts as plain text, so to < from is a true
  // date comparison: moving the start to 2026-04-28 makes the end, 2026-04-25, invalid. The end
  // field's minimum also adds a noon time to this text, so it must not carry a time already.
  const [from, setFrom] = useState('2026-04-12');
  const [to, setTo] = useState('2026-04-25');
  // Typed by hand and not worked out from the dates. 12 to 25 April is 14 days with both ends
  // counted, but changing a date leaves this number alone.
  const [days, setDays] = useState('14');
  const [reason, setReason] = useState('');
  const [cover, setCover] = useState('');
  // Nothing sets this back to false, so the bar stays busy until the section is mounted again.
  const [sent, setSent] = useState(false);
  // The limit itself is allowed: 9 passes and 10 does not. The starting 14 is over it, so the form
  // opens with this mistake. Cleared text counts as 0 and text that is not a number as NaN, and
  // neither is greater than 9, so neither raises this error.
  const tooMany = Number(days) > DAYS_LEFT;
  // Only the lack of a choice is a mistake. Picking "Nobody" stores 'nobody', which is an answer
  // and lifts the error.
  const noCover = cover === '';
  // Takes the current value first, so each group gets its own builder bound to its own state. With
  // kind at 'annual', kindOf('annual', …) is selected and kindOf('sick', …) is not.
  const option = (current: string) => (value: string, label: string) => ({ value, label, selected: value === current });
  const kindOf = option(kind);
  const lengthOf = option(length);
  const coverOf = option(cover);

  // The date limits are written at noon UTC because that moment falls on the same calendar day in
  // zones from UTC-12 to just under UTC+12. Midnight UTC would already be the day before anywhere
  // west of it.
  return (
    <View style={{ gap: 20 }}>
      <Tabs />
      <StepBars step={2} total={3} />
      <View>
        <Chips
          label={say('نوع الإجازة', 'Kind of leave')}
          chips={[
            kindOf('annual', say('سنوية', 'Annual')),
            kindOf('sick', say('مرضية', 'Sick')),
            kindOf('hours', say('ساعية', 'Hours')),
            kindOf('unpaid', say('بدون راتب', 'Unpaid')),
          ]}
          onSelect={setKind}
        />
        <Chips
          sub
          label={say('المدة', 'Length')}
          chips={[lengthOf('days', say('أيام كاملة', 'Whole days')), lengthOf('half', say('نصف يوم', 'Half a day'))]}
          onSelect={setLength}
        />
      </View>
      <View style={{ flexDirection: 'row', gap: 10 }}>
        <DateField
          label={say('من', 'From')}
          value={from}
          display={formatDate(from, currentLanguage())}
          minimumDate="2026-04-05T12:00:00Z"
          onChange={setFrom}
        />
        <DateField
          label={say('إلى', 'To')}
          value={to}
          display={formatDate(to, currentLanguage())}
          minimumDate={`${from}T12:00:00Z`}
          maximumDate="2026-06-30T12:00:00Z"
          invalid={to < from}
          onChange={setTo}
        />
      </View>
      <View>
        <FieldLabel label={say('عدد الأيام', 'Number of days')} required={say('مطلوب', 'Required')} />
        <TextLine
          label={say('عدد الأيام', 'Number of days')}
          value={days}
          onChange={setDays}
          maxLength={3}
          keyboardType="number-pad"
          invalid={tooMany}
        />
        <FieldError
          text={tooMany ? say(`الرصيد المتبقي ${DAYS_LEFT} أيام فقط`, `Only ${DAYS_LEFT} days are left`) : ''}
        />
      </View>
      <View>
        <FieldLabel label={say('السبب', 'Reason')} optional={say('اختياري', 'Optional')} />
        <TextArea
          label={say('السبب', 'Reason')}
          value={reason}
          onChange={setReason}
          placeholder={say('مثلاً: سفر عائلي إلى البصرة', 'For example: a family trip to Basra')}
        />
      </View>
      <View>
        <FieldLabel label={say('من يغطي عملك؟', 'Who covers your work?')} />
        <KindList
          a11yLabel={say('من يغطي عملك؟', 'Who covers your work?')}
          rows={[
            {
              ...coverOf('team', say('زميل من الفريق', 'A colleague')),
              desc: say('يستلم زياراتك وطلباتك', 'Takes over your visits and orders'),
            },
            coverOf('nobody', say('لا أحد', 'Nobody')),
          ]}
          onSelect={setCover}
          invalid={noCover}
        />
        <FieldError text={noCover ? say('اختر من يغطي عملك', 'Choose who covers your work') : null} />
      </View>
      <View style={{ marginHorizontal: -16 }}>
        <StickyBar
          label={say('إرسال الطلب', 'Send the request')}
          onPress={() => setSent(true)}
          disabled={tooMany || noCover}
          busy={sent}
          note={say('يصل إلى علي حسن أولاً', 'Ali Hasan gets it first')}
          bottom={0}
        />
      </View>
    </View>
  );
}

function Tabs() {
  const say = useSay();
  const [tab, setTab] = useState('waiting');
  // The count is passed even when it is 0, as for the refused tab, so the control has to cope with
  // an empty segment.
  const segment = (value: string, label: string, count: number) => ({ value, label, count, selected: value === tab });
  return (
    <Segmented
      segments={[
        segment('waiting', say('قيد الموافقة', 'Waiting'), 3),
        segment('done', say('منتهية', 'Done'), 48),
        segment('refused', say('مرفوضة', 'Refused'), 0),
      ]}
      onSelect={setTab}
    />
  );
}
