import type { TextInputProps } from 'react-native';

import { toLatinDigits, withoutDirectionMarks } from '@/core/format/bidi';

const NUMBER_PADS: ReadonlySet<string | undefined> = new Set(['number-pad', 'decimal-pad', 'numeric', 'phone-pad']);

interface Asked extends Pick<TextInputProps, 'keyboardType'> {
  /** A code of digits and letters, as a paper has it. */
  code?: boolean;
}

export const asksForFigures = ({ keyboardType, code = false }: Asked): boolean => code || NUMBER_PADS.has(keyboardType);

/**
 * What an input gives its form: no invisible marks, and Latin digits where a number, a phone number or a code is asked
 * for. An Arabic keyboard writes others, which no server counts as the same number, and a decimal point of its own.
 */
export function typedText(text: string, { keyboardType, code = false }: Asked): string {
  const typed = withoutDirectionMarks(text);
  if (NUMBER_PADS.has(keyboardType)) return toLatinDigits(typed).replaceAll('٫', '.');
  return code ? toLatinDigits(typed) : typed;
}
