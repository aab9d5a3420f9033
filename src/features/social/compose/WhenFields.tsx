import type { ViewContext } from '@/core/format/viewContext';
import { dateShort } from '@/core/format/when';
import { DateField } from '@/ui/form/DateField';
import { FormField } from '@/ui/form/FormField';
import { TimeField } from '@/ui/form/TimeField';

import type { When } from '../kit/baghdadTime';
import { ButtonRow } from '../kit/ButtonRow';
import { Hint } from '../kit/Hint';

interface Props {
  ctx: ViewContext;
  value: When;
  error?: string;
  onChange: (change: Partial<When>) => void;
}

export function WhenFields({ ctx, value, error, onChange }: Props) {
  const invalid = Boolean(error);
  return (
    <FormField error={error}>
      <ButtonRow>
        <DateField
          label={ctx.t('social.day')}
          value={value.day}
          display={dateShort(ctx, value.day)}
          minimumDate={ctx.now}
          invalid={invalid}
          onChange={(day) => onChange({ day })}
        />
        <TimeField
          label={ctx.t('social.time')}
          value={value.time}
          invalid={invalid}
          onChange={(time) => onChange({ time })}
        />
      </ButtonRow>
      <Hint text={ctx.t('social.baghdad_time')} />
    </FormField>
  );
}
