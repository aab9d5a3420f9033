import type { TextStyle } from 'react-native';

/** "0770 123". Android knows no `writingDirection`, and in an Arabic layout it would show "123 0770". */
export const isInParts = (figure: string): boolean => /\d.*\s.*\d/.test(figure);

/**
 * Inputs for phone numbers, codes and figures: written left to right, on the side where reading starts. On the right only a
 * figure in parts gets the other direction: with it a tap beside the text sets the caret before the first digit.
 */
export const phoneFieldStyle = (isRtl: boolean, figure = '') =>
  ({
    ...((!isRtl || isInParts(figure)) && { direction: 'ltr' }),
    writingDirection: 'ltr',
    textAlign: isRtl ? 'right' : 'left',
  }) satisfies TextStyle;
