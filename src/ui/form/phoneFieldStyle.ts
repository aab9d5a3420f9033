import type { TextStyle } from 'react-native';

/** Inputs for phone numbers, codes and figures: written left to right, on the side where reading starts. */
export const phoneFieldStyle = (isRtl: boolean) =>
  ({ writingDirection: 'ltr', textAlign: isRtl ? 'right' : 'left' }) satisfies TextStyle;
