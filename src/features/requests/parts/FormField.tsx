import type { ReactNode } from 'react';
import { View } from 'react-native';

import { FieldError } from '@/ui/form/FieldError';
import { FieldLabel } from '@/ui/form/FieldLabel';

interface Props {
  /** Left out above a control that brings its own. */
  label?: string;
  /** Why this has to be there; without it `optional` says that it may stay empty. */
  required?: string | null;
  optional?: string | null;
  error: string | undefined;
  children: ReactNode;
}

/** One field under its label, and what is wrong with it. */
export function FormField({ label, required, optional, error, children }: Props) {
  return (
    <View>
      {label && <FieldLabel label={label} required={required} optional={optional} />}
      {children}
      <FieldError text={error} />
    </View>
  );
}
