import type { PressableProps } from 'react-native';

import { pressOnSpace } from '@/ui/button/pressOnSpace';

/** What a screen reader is told of one option in a single-choice group. */
export const chipA11y = (label: string, selected: boolean): PressableProps => ({
  accessibilityRole: 'radio',
  accessibilityLabel: label,
  'aria-checked': selected,
  ...pressOnSpace,
});
