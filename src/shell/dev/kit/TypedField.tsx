import { useState, type ComponentProps } from 'react';

import { Field } from '@/ui/form/Field';

/** A field that keeps what is typed, for samples. */
export function TypedField({
  value: start = '',
  ...props
}: Omit<ComponentProps<typeof Field>, 'value'> & { value?: string }) {
  const [value, setValue] = useState(start);
  return <Field {...props} value={value} onChangeText={setValue} />;
}
