import { baghdadDay } from '@/core/format/days';
import type { ViewContext } from '@/core/format/viewContext';
import { dateShort } from '@/core/format/when';
import { DateField } from '@/ui/form/DateField';
import { FormField } from '@/ui/form/FormField';

interface Props {
  readonly ctx: ViewContext;
  readonly label: string;
  readonly value: string | null;
  readonly error?: string | null;
  /** The first day of what this day ends. */
  readonly from?: string | null;
  readonly onChange: (day: string) => void;
}

/** Any day from today on. */
export const DayField = ({ ctx, error, from, ...field }: Props) => (
  <FormField error={error}>
    <DateField
      {...field}
      display={dateShort(ctx, field.value)}
      invalid={Boolean(error)}
      minimumDate={`${from ?? baghdadDay(ctx.now)}T12:00:00Z`}
    />
  </FormField>
);
