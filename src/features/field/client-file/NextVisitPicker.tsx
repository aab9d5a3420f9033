import { useState } from 'react';
import { View } from 'react-native';

import { formatLocalDate } from '@/core/format/dates';
import { useLanguage, useT } from '@/core/lang/useT';

import { localDateStr, localMidnight } from '../base/localDays';
import { Label } from '../kit/captions';
import { ChoiceChips } from '../kit/ChoiceChips';
import { DayList } from '../kit/DayList';
import { look } from '../kit/look';
import { TextLink } from '../kit/TextLink';

const PRESETS = [
  [7, 'call.form.next1w'],
  [14, 'call.form.next2w'],
  [30, 'call.form.next1m'],
] as const;
const WITH_TODAY = [[0, 'common.today'], ...PRESETS] as const;

/** Nine in the morning, so many days from today. */
const dayAt9 = (days: number): Date => new Date(localMidnight(undefined, days).setHours(9));
/** Nine in the morning of 2026-03-05. Without a zone the text is read as the phone's time. */
export const nineOn = (day: string): Date => new Date(`${day}T09:00:00`);
const sameDay = (value: Date | null | undefined, date: Date): boolean =>
  value ? localDateStr(value) === localDateStr(date) : false;
export const longDay = (date: Date, lang: string): string =>
  formatLocalDate(date, lang, { weekday: 'long', day: 'numeric', month: 'long' });

interface Props {
  value: Date | null;
  /** Null: the chosen preset was pressed again. */
  onChange: (moment: Date | null) => void;
  /** Today can be picked too. */
  fromToday?: boolean;
}

export function NextVisitPicker({ value, onChange, fromToday = false }: Props) {
  const t = useT();
  const lang = useLanguage();
  const [isOpen, setOpen] = useState(false);
  const presets = fromToday ? WITH_TODAY : PRESETS;
  const chosen = presets.find(([days]) => sameDay(value, dayAt9(days)))?.[0];

  function pickDay(day: string): void {
    setOpen(false);
    onChange(nineOn(day));
  }
  return (
    <View style={look.stack}>
      <ChoiceChips
        label={t('call.form.nextDay')}
        choices={presets.map(([days, key]) => [days, t(key)])}
        value={chosen}
        onPick={(days) => onChange(days === chosen ? null : dayAt9(days))}
      />
      {value && <Label text={longDay(value, lang)} />}
      <TextLink
        icon="calendar-outline"
        label={t('call.form.nextOther')}
        open={isOpen}
        onPress={() => setOpen(!isOpen)}
      />
      {isOpen && <DayList first={1} value={value && localDateStr(value)} onPick={pickDay} />}
    </View>
  );
}
