import { type PeriodChoice, PERIODS } from '../data/ranges';
import { Choice } from '../kit/Choice';
import { RangeCalendar } from '../kit/RangeCalendar';
import { useCollect } from '../kit/useCollect';

export function PeriodChips({
  label,
  value,
  onChange,
}: {
  label: string;
  value: PeriodChoice;
  onChange: (choice: PeriodChoice) => void;
}) {
  const { t } = useCollect();
  return (
    <>
      <Choice
        label={label}
        values={PERIODS}
        value={value.period}
        textOf={(each) => t(`collect.tc_${each}`)}
        onChange={(period) => onChange({ ...value, period })}
      />
      {value.period === 'range' && (
        <RangeCalendar value={value.picked} onChange={(picked) => onChange({ ...value, picked })} />
      )}
    </>
  );
}
