/*
 * Draws a pressable plate with an icon, a title and perhaps a second line, ending in a figure or a
 * chevron. The tone picks the fill, and the ink follows from it: dark on light, white on the
 * colours. It keeps no state, and the parent decides where a press leads.
 */
import { StyleSheet, View } from 'react-native';

import { PressRow } from '@/ui/list/PressRow';
import type { GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { look } from '../../kit/look';
import { Onward } from '../../kit/Onward';

/**
 * A key added here becomes a possible `tone`, and gets white ink unless it is 'light'.
 */
const FILLS = { red: GX.red, green: GX.tint.green.fg, light: '#FFFFFF' } as const;

interface Props {
  tone?: keyof typeof FILLS;
  icon: GlassIconName;
  /**
   * The spoken label is made of title and sub only, so a `figure` has to be told in one of them as
   * well.
   */
  title: string | null;
  sub?: string | null;
  /** At the end, in place of the chevron. */
  figure?: string;
  onPress: () => void;
}

/** One line that leads somewhere. */
export function Banner({ tone = 'light', icon, title, sub, figure, onPress }: Props) {
  const ink = tone === 'light' ? look.ink : look.white;
  return (
    <PressRow
      accessibilityLabel={joinA11y(title, sub)}
      onPress={onPress}
      style={[look.plate, styles.row, { backgroundColor: FILLS[tone] }]}
    >
      <GlassIcon name={icon} size={20} color={ink.color} />
      <View style={look.grow}>
        <Text variant="label" weight="bold" style={ink}>
          {title}
        </Text>
        {sub ? (
          <Text variant="caption" style={ink}>
            {sub}
          </Text>
        ) : null}
      </View>
      {figure ? (
        <Text variant="sheetTitle" style={ink}>
          {figure}
        </Text>
      ) : (
        <Onward color={ink.color} />
      )}
    </PressRow>
  );
}

const styles = StyleSheet.create({ row: { minHeight: 50, paddingVertical: 8, paddingHorizontal: 14 } });
