import { View, type ViewProps } from 'react-native';

import { useErrorMark } from './useErrorMark';
import { useFieldA11y } from './useFieldA11y';

/** Around the options of one choice in a form. It draws nothing of its own. */
export function RadioGroup({ invalid, ...view }: ViewProps & { invalid?: boolean }) {
  const mark = useErrorMark(invalid);
  return <View ref={mark} accessibilityRole="radiogroup" {...useFieldA11y(invalid)} {...view} />;
}
