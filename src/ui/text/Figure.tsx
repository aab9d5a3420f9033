import type { TextProps } from 'react-native';

import { collectText, detectScript, type TextWeight } from './fonts';
import { Text } from './Text';

interface Props extends TextProps {
  size: number;
  color: string;
  weight?: TextWeight;
  /** As in `Text`. */
  fixed?: boolean;
}

/** A number that is to be read first: heavy, set tight, with digits of equal width. */
export function Figure({ size, color, weight = 'heavy', style, ...rest }: Props) {
  // Arabic letters clip in less than one and a half times their size
  const lineHeight = detectScript(collectText(rest.children)) === 'arabic' ? Math.ceil(size * 1.5) : size + 4;
  const letterSpacing = -Math.round(size * 0.18) / 10;
  return (
    <Text
      {...rest}
      variant="figure"
      weight={weight}
      style={[{ fontSize: size, lineHeight, letterSpacing, color, fontVariant: TABULAR }, style]}
    />
  );
}

const TABULAR: ['tabular-nums'] = ['tabular-nums'];
