/*
 * Gives the area's forms their labelled inputs. Each wraps a text or amount input in a FormField
 * and leaves the value and its changes to the caller.
 */
import { cut } from '@/core/format/cut';
import { AmountField } from '@/ui/form/AmountField';
import { FormField } from '@/ui/form/FormField';
import { TextArea } from '@/ui/form/TextArea';
import { TextLine } from '@/ui/form/TextLine';

interface Props {
  label: string;
  value: string;
  onChange: (text: string) => void;
  invalid?: boolean;
}

/** The inputs let one character more through than their limit; here it ends at the limit. */
export function NoteField({
  max = 200,
  oneLine = false,
  onChange,
  ...input
}: Props & { max?: number; oneLine?: boolean }) {
  // `onChange` is taken out of the spread above, so the text passes through `cut` before the
  // caller gets it.
  const Input = oneLine ? TextLine : TextArea;
  return (
    <FormField label={input.label}>
      <Input {...input} maxLength={max} onChange={(text) => onChange(cut(text, max))} />
    </FormField>
  );
}

export const MoneyField = (input: Props) => (
  <FormField label={input.label}>
    <AmountField {...input} />
  </FormField>
);

/**
 * Six characters hold 100.00; the range is left to the form.
 */
export const PercentField = (input: Props) => (
  <FormField label={input.label}>
    <TextLine {...input} maxLength={6} keyboardType="decimal-pad" />
  </FormField>
);
