import { useId, type ReactNode } from 'react';
import { View } from 'react-native';

import { FieldError } from './FieldError';
import { FieldLabel } from './FieldLabel';
import { useErrorMark } from './useErrorMark';
import { AroundField } from './useFieldA11y';

interface Props {
  /** Left out above a control that brings its own. */
  label?: string;
  /** Why this has to be there; without it `optional` says that it may stay empty. */
  required?: string | null;
  optional?: string | null;
  error?: string | null;
  children: ReactNode;
}

/** One field under its label, and what is wrong with it. The control inside tells both to a screen reader. */
export function FormField({ label, required, optional, error, children }: Props) {
  const errorId = useId();
  const mark = useErrorMark(Boolean(error));
  return (
    <View ref={mark} collapsable={false}>
      {label && <FieldLabel label={label} required={required} optional={optional} />}
      <AroundField value={{ required, error, errorId }}>{children}</AroundField>
      <FieldError id={errorId} text={error} />
    </View>
  );
}
