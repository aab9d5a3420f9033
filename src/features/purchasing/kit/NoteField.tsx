import { FormField } from '@/ui/form/FormField';
import { TextArea } from '@/ui/form/TextArea';

import { usePoCtx } from './usePoCtx';

interface Props {
  label: string;
  hint?: string;
  value: string;
  onChange: (text: string) => void;
  max: number;
}

/** The field lets one letter too many through, to be able to say so: its owner sends nothing then. */
export function NoteField({ label, hint, value, onChange, max }: Props) {
  const { t } = usePoCtx();
  return (
    <FormField label={label} error={value.length > max ? t('po.too_long', { max }) : null}>
      <TextArea label={label} placeholder={hint} value={value} onChange={onChange} maxLength={max} />
    </FormField>
  );
}
