import { useNow } from '@/core/feature/useNow';
import { dateRange } from '@/core/format/days';
import { useT } from '@/core/lang/useT';
import { DateField } from '@/ui/form/DateField';

import { ChoiceChips } from '../../kit/ChoiceChips';
import { type DateRangePreset, type DayPair, PRESETS } from '../model/resolveRange';

interface Props {
  preset: DateRangePreset;
  days: DayPair;
  onChange: (preset: DateRangePreset, custom: DayPair) => void;
}

export function DateRangePicker({ preset, days, onChange }: Props) {
  const [t, now, [first, last]] = [useT(), useNow(), days];
  return (
    <>
      <ChoiceChips
        label={t('home.range.title')}
        choices={PRESETS.map((key) => [key, t(`home.range.${key}`)])}
        value={preset}
        onPick={(key) => onChange(key, days)}
      />
      {preset === 'custom' && (
        <>
          <DateField
            label={t('home.range.from')}
            value={first}
            display={dateRange(t, first)}
            maximumDate={now}
            onChange={(day) => onChange(preset, [day, last])}
          />
          <DateField
            label={t('home.range.to')}
            value={last}
            display={dateRange(t, last)}
            maximumDate={now}
            onChange={(day) => onChange(preset, [first, day])}
          />
        </>
      )}
    </>
  );
}
