import type { ReactNode } from 'react';
import { type AccessibilityRole, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { PressRow } from '@/ui/list/PressRow';
import type { GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { type Tone, TONES } from './ink';
import { look } from './look';

interface Props {
  icon: GlassIconName;
  tone: Tone;
  title: string;
  sub?: string | null;
  /** The most lines of the title, and of the line under it. */
  lines?: number;
  /** A day or a count at the end. */
  figure?: string | null;
  /** A mark at the end; `says` tells it in words. */
  end?: ReactNode;
  says?: string | null;
  onPress?: () => void;
  role?: AccessibilityRole;
  selected?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

const IconTile = ({ icon, tone }: Pick<Props, 'icon' | 'tone'>) => (
  <View style={[styles.tile, { backgroundColor: TONES[tone].bg }]}>
    <GlassIcon name={icon} size={17} color={TONES[tone].fg} />
  </View>
);

export function IconRow({ icon, tone, title, sub, lines, figure, end, says, role, style, ...press }: Props) {
  return (
    <PressRow
      {...press}
      dim={0.55}
      accessibilityRole={role}
      accessibilityLabel={joinA11y(title, sub, figure, says)}
      style={[styles.row, style]}
    >
      <IconTile icon={icon} tone={tone} />
      <View style={styles.words}>
        <Text variant="body" weight="semibold" numberOfLines={lines} style={look.ink}>
          {title}
        </Text>
        {sub ? (
          <Text variant="caption" numberOfLines={lines} style={look.soft}>
            {sub}
          </Text>
        ) : null}
      </View>
      {figure ? (
        <Text variant="caption" weight="semibold" style={look.soft}>
          {figure}
        </Text>
      ) : null}
      {end}
    </PressRow>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 44, gap: 10 },
  tile: { alignItems: 'center', justifyContent: 'center', width: 34, height: 34, borderRadius: 11 },
  words: { flex: 1, alignItems: 'flex-start', minWidth: 0 },
});
