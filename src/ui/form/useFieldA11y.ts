import { createContext, use } from 'react';
import { Platform, type ViewProps } from 'react-native';

import { useT } from '@/core/lang/useT';
import { joinA11y } from '@/ui/text/joinA11y';

export interface FieldState {
  /** The word beside the label. */
  readonly required?: string | null;
  readonly error?: string | null;
  /** The `id` of the line that shows the error. */
  readonly errorId?: string;
}

/** What `FormField` knows of the control inside it. */
export const AroundField = createContext<FieldState>({});

/** Tells a screen reader that a control is required, that it is invalid, and why. */
export function useFieldA11y(invalid = false, own?: FieldState): Pick<ViewProps, 'accessibilityHint'> {
  const t = useT();
  const around = use(AroundField);
  const { required, error, errorId } = own ?? around;
  // the phone has neither state: there they are said after the name
  if (Platform.OS !== 'web') {
    return { accessibilityHint: joinA11y(required, error || (invalid && t('shared.field_invalid'))) || undefined };
  }
  const states: object = {
    'aria-required': Boolean(required) || undefined,
    'aria-invalid': invalid || Boolean(error) || undefined,
    'aria-describedby': error ? errorId : undefined,
  };
  return states;
}
