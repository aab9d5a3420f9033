import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';

import { rtlText } from '@/core/format/direction';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

const { primary, secondary, tertiary, warningInk, successInk, redInk, blueInk } = tokens.textColors;
const INKS = StyleSheet.create({
  primary: { color: primary },
  secondary: { color: secondary },
  tertiary: { color: tertiary },
  warning: { color: warningInk },
  success: { color: successInk },
  red: { color: redInk },
  blue: { color: blueInk },
});

interface Props extends Omit<ComponentProps<typeof Text>, 'children'> {
  text: string | null | undefined;
  ink?: keyof typeof INKS;
}

/** A text in one of the inks, or nothing. Words in the other language do not turn the line around. */
export const Line = ({ text, ink = 'secondary', variant = 'meta', style, ...rest }: Props) =>
  text ? (
    <Text {...rest} variant={variant} style={[rtlText, INKS[ink], style]}>
      {text}
    </Text>
  ) : null;
