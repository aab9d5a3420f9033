import { useT } from '@/core/lang/useT';
import { FormField } from '@/ui/form/FormField';
import { TextArea } from '@/ui/form/TextArea';

interface Props {
  readonly label: string;
  readonly value: string;
  readonly onChange: (text: string) => void;
  readonly max: number;
  readonly placeholder?: string;
  readonly optional?: boolean;
  readonly error?: string | null;
}

/** A text of several lines under its label. */
export function TextField({ max, optional = false, error, ...input }: Props) {
  const t = useT();
  return (
    <FormField label={input.label} optional={optional ? t('design.optional') : null} error={error}>
      <TextArea {...input} maxLength={max} invalid={Boolean(error)} />
    </FormField>
  );
}
