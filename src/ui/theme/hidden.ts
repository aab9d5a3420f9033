import type { ViewProps } from 'react-native';

/** Hides a view and all that is in it from screen readers. The browser reads only `aria-hidden`. */
export function hidden(flag = true): ViewProps {
  return {
    'aria-hidden': flag,
    accessibilityElementsHidden: flag,
    importantForAccessibility: flag ? 'no-hide-descendants' : 'auto',
  };
}
