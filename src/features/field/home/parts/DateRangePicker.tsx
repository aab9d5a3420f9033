import { useNow } from '@/core/feature/useNow';
import { dateRange } from '@/core/format/days';
import { useT } from '@/core/lang/useT';
import { DateField } from '@/ui/form/DateField';

import { ChoiceChips } from '../../kit/ChoiceChips';
import { type DateRangePreset, type DayPair, PRESETS } from '../model/resolveRange';

interface Props {
  preset: DateRangePreset;
  days: DayPair;
  onPreset: (preset: DateRangePreset) => void;
  /** Of a range of one's own. */
  onDays: (days: DayPair) => void;
}

export function DateRangePicker({ preset, days, onPreset, onDays }: Props) {
  const [t, now, [first, last]] = [useT(), useNow(), days];
  return (
    <>
      <ChoiceChips
        label={t('home.range.title')}
        choices={PRESETS.map((key) => [key, t(`home.range.${key}`)])}
        value={preset}
        onPick={onPreset}
      />
      {preset === 'custom' && (
        <>
          <DateField
            label={t('home.range.from')}
            value={first}
            display={dateRange(t, first)}
            maximumDate={now}
            onChange={(day) => onDays([day, last])}
          />
          <DateField
            label={t('home.range.to')}
            value={last}
            display={dateRange(t, last)}
            maximumDate={now}
            onChange={(day) => onDays([first, day])}
          />
        </>
      )}
    </>
  );
}
