import { baghdadDay } from '@/core/format/days';
import { useT } from '@/core/lang/useT';
import { clock } from '@/platform/clock/clock';
import { DateGrid } from '@/ui/form/DateGrid';

interface Props {
  title: string;
  value: string | null;
  /** The first day that can be picked. */
  minimum: string;
  onPick: (day: string) => void;
}

/** A calendar in the place of the form that asks for a day. */
export function DayPicker({ title, value, minimum, onPick }: Props) {
  const t = useT();
  const bounds = { today: baghdadDay(clock.now()), min: minimum, max: null };
  return (
    <DateGrid t={t} title={title} value={value && value > minimum ? value : minimum} bounds={bounds} onPick={onPick} />
  );
}
