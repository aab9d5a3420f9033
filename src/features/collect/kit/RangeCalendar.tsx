import { useState } from 'react';

import { dmy } from '@/core/format/days';
import { GridCells } from '@/ui/list/GridCells';

import { type DayRange, tapRange } from '../data/ranges';
import { Column } from './layout';
import { MonthHead, weeksOf } from './MonthHead';
import { useCollect } from './useCollect';

/** A first tap begins a range and a second one ends it. No day after today can be picked. */
export function RangeCalendar({ value, onChange }: { value: DayRange | null; onChange: (range: DayRange) => void }) {
  const { t, today } = useCollect();
  const [month, setMonth] = useState((value?.to ?? value?.from ?? today).slice(0, 7));
  const cellOf = (day: string) => ({
    key: day,
    text: String(Number(day.slice(8))),
    label: dmy(day),
    selected: value !== null && day >= value.from && day <= (value.to ?? value.from),
    marked: day === today,
    disabled: day > today,
    outside: !day.startsWith(month),
  });
  return (
    <Column>
      <MonthHead month={month} max={today.slice(0, 7)} onChange={setMonth} />
      <GridCells
        label={t('collect.tc_range')}
        rows={weeksOf(month).map((week) => week.map(cellOf))}
        onPress={(day) => onChange(tapRange(value, day))}
      />
    </Column>
  );
}
