import { useNow } from '@/core/feature/useNow';
import { useT } from '@/core/lang/useT';
import { DateField } from '@/ui/form/DateField';

import { ChoiceChips } from '../../kit/ChoiceChips';
import { datedRange } from '../model/dayWords';
import { type DateRangePreset, type DayPair, PRESETS } from '../model/resolveRange';

interface Props {
  preset: DateRangePreset;
  days: DayPair;
  onPreset: (preset: DateRangePreset) => void;
  /** Of a range of one's own. */
  onDays: (days: DayPair) => void;
}

export function DateRangePicker({ preset, days, onPreset, onDays }: Props) {
  const t = useT();
  const now = useNow();
  const [first, last] = days;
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
            display={datedRange(t, [first, first], now)}
            maximumDate={now}
            onChange={(day) => onDays([day, last])}
          />
          <DateField
            label={t('home.range.to')}
            value={last}
            display={datedRange(t, [last, last], now)}
            maximumDate={now}
            onChange={(day) => onDays([first, day])}
          />
        </>
      )}
    </>
  );
}
