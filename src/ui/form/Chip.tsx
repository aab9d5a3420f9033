import type { ReactNode } from 'react';
import { StyleSheet, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { Press, type PressProps } from '@/ui/button/Press';
import type { TextVariant, TextWeight } from '@/ui/text/fonts';
import { Text } from '@/ui/text/Text';

interface Face {
  readonly box: StyleProp<ViewStyle>;
  readonly text: StyleProp<TextStyle>;
  readonly weight?: TextWeight;
}

/** How the chips of one look are drawn. Build it once, outside the component. */
export interface ChipSkin {
  readonly rest: Face;
  /** Left out by a chip that is never chosen. */
  readonly chosen?: Face;
  readonly variant?: TextVariant;
  readonly lines?: number;
  /** It shares a line with others: a word keeps to one line, however large the phone's text is. */
  readonly narrow?: true;
}

interface Props extends Omit<PressProps, 'children'> {
  label: string;
  skin: ChipSkin;
  /** Such as an icon or a count, at either side of the label. */
  before?: ReactNode;
  after?: ReactNode;
}

/** The one chip: a radio, unless it is given another role. */
export function Chip({ label, skin, before, after, style, ...press }: Props) {
  const { box, text, weight } = (press.selected && skin.chosen) || skin.rest;
  return (
    <Press
      accessibilityRole="radio"
      accessibilityLabel={label}
      hitSlop={4}
      dim={0.8}
      {...press}
      style={(state) => [styles.chip, box, typeof style === 'function' ? style(state) : style]}
    >
      {before}
      <Text
        variant={skin.variant ?? 'label'}
        weight={weight}
        numberOfLines={skin.lines}
        narrow={skin.narrow}
        style={[styles.label, text]}
      >
        {label}
      </Text>
      {after}
    </Press>
  );
}

const styles = StyleSheet.create({
  chip: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, maxWidth: '100%' },
  label: { flexShrink: 1 },
});
