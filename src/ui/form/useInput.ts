import type { RefObject } from 'react';
import type { TextInput, TextInputProps, TextStyle } from 'react-native';

import { isRtl, rtlInputAlign } from '@/core/format/direction';
import { resolveTextStyle } from '@/ui/text/fonts';
import { useFinish } from '@/ui/theme/finish';
import { fieldRings, pickRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import { isInParts, phoneFieldStyle } from './phoneFieldStyle';
import { asksForFigures, typedText } from './typedText';
import { useErrorMark } from './useErrorMark';
import { useFieldA11y } from './useFieldA11y';

export interface InputProps {
  value: string;
  onChange: (text: string) => void;
  placeholder?: string;
  invalid?: boolean;
  /** Names the input for screen readers; the visible label stands above it. */
  label: string;
}

const { textColors, surfaces } = tokens;
const BOX: TextStyle = { borderRadius: 16, backgroundColor: surfaces.card, color: textColors.primary };

/** What the one-line and the multi-line input have in common. */
export function useInput(
  { value, onChange, placeholder, invalid, label }: InputProps,
  maxLength: number,
  rings: ReturnType<typeof fieldRings>,
  asked: Parameters<typeof typedText>[1] = {},
): Omit<TextInputProps, 'style'> & { style: TextStyle; ref: RefObject<TextInput | null> } {
  const ref = useErrorMark<TextInput>(invalid);
  const states = useFieldA11y(invalid);
  const { flat } = useFinish();
  // an empty input shows its placeholder, so that decides the face
  const face = resolveTextStyle({ variant: 'body', children: value || placeholder });
  return {
    value,
    placeholder,
    onChangeText: (text) => onChange(typedText(text, asked)),
    // one more than allowed gets in, so that the form can say that the text is too long
    maxLength: maxLength + 1,
    ref,
    accessibilityLabel: label,
    ...states,
    placeholderTextColor: textColors.tertiary,
    textAlign: rtlInputAlign,
    style: {
      ...BOX,
      ...pickRing(rings, flat, invalid),
      fontFamily: face?.fontFamily,
      fontSize: face?.fontSize,
      textAlign: rtlInputAlign,
      ...(asksForFigures(asked) && isInParts(value) && phoneFieldStyle(isRtl(), value)),
    },
  };
}
