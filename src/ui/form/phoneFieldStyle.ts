import type { TextStyle } from 'react-native';

/**
 * Inputs for phone numbers, codes and figures: written left to right, on the side where reading starts. Android knows no
 * `writingDirection`: by the layout's direction it would show "0770 123" as "123 0770".
 */
export const phoneFieldStyle = (isRtl: boolean) =>
  ({ direction: 'ltr', writingDirection: 'ltr', textAlign: isRtl ? 'right' : 'left' }) satisfies TextStyle;
