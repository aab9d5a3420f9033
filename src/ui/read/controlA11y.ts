import type { ViewProps } from 'react-native';

/** One segment of a segmented control. */
export const segA11y = (label: string, selected: boolean) =>
  ({ accessibilityRole: 'tab', accessibilityLabel: label, 'aria-selected': selected }) as const satisfies ViewProps;

/** A stepper, whose value a screen reader can change with a swipe. */
export const stepperA11y = (label: string, now: number | null | undefined) =>
  ({
    accessibilityRole: 'adjustable',
    accessibilityLabel: label,
    'aria-valuemin': 0,
    'aria-valuenow': now ?? 0,
  }) as const satisfies ViewProps;
