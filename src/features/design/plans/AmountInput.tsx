import { FormField } from '@/ui/form/FormField';
import { TextLine } from '@/ui/form/TextLine';

interface Props {
  readonly label: string;
  readonly value: string;
  readonly error: string | null;
  readonly optional?: string;
  readonly onChange: (text: string) => void;
}

/** Dollars, left as they are typed: a separator that is changed on the way changes the sum. */
export const AmountInput = ({ error, optional, ...input }: Props) => (
  <FormField label={input.label} optional={optional} error={error}>
    <TextLine {...input} keyboardType="decimal-pad" maxLength={10} invalid={Boolean(error)} />
  </FormField>
);
