import { View } from 'react-native';

import { dateRange } from '@/core/format/days';
import { useT } from '@/core/lang/useT';
import { DateField } from '@/ui/form/DateField';

interface Props {
  label: string;
  value: string | null;
  /** The first day that can be picked. */
  min?: string | null;
  onChange: (day: string) => void;
}

/** In `layout.days` two stand side by side, or one below the other where a date would be cut. */
export function DayField({ min, ...field }: Props) {
  const t = useT();
  return (
    <View style={{ flexDirection: 'row', flexGrow: 1, flexBasis: 140 }}>
      <DateField
        {...field}
        display={field.value && dateRange(t, field.value)}
        minimumDate={min && `${min}T12:00:00Z`}
      />
    </View>
  );
}
