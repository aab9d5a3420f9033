import { monthYear } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { Chips } from '@/ui/read/Chips';

interface Props {
  ctx: ViewContext;
  months: readonly string[];
  period: string;
  onPick: (period: string) => void;
}

/** In the header, so that a month which could not be read can be left. */
export const MonthChips = ({ ctx, months, period, onPick }: Props) => (
  <Chips
    chips={months.map((key) => ({ key, label: monthYear(ctx, key) ?? key, selected: key === period }))}
    onSelect={onPick}
  />
);
