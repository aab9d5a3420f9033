import type { ViewContext } from '@/core/format/viewContext';
import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';

import type { Named } from '../desk/members';
import { nameIn } from '../desk/requestTexts';

interface Props {
  readonly ctx: ViewContext;
  readonly label: string;
  readonly choices: readonly Named[];
  readonly value: string | null;
  readonly error?: string | null;
  readonly onChange: (id: string) => void;
}

/** One of a few brands or people. */
export const NamedChips = ({ ctx, label, choices, value, error, onChange }: Props) => (
  <FormField label={label} error={error}>
    <Chips
      a11yLabel={label}
      invalid={Boolean(error)}
      onSelect={(next) => next !== value && onChange(next)}
      chips={choices.map((each) => ({ value: each.id, label: nameIn(ctx, each.name), selected: each.id === value }))}
    />
  </FormField>
);
