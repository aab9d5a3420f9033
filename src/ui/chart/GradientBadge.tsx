import { StyleSheet, View } from 'react-native';

import { gradient } from '@/platform/gradient';
import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { tokens } from '@/ui/theme/tokens';

import { TILE_TONES, type TileToneName } from './chartColors';

interface Props {
  size: number;
  radius: number;
  icon: IconName;
  iconSize: number;
  tone: TileToneName;
}

/** The icon that a figure is known by. */
export function GradientBadge({ size, radius, icon, iconSize, tone }: Props) {
  const [from, to] = TILE_TONES[tone].grad;
  return (
    <View
      style={[
        styles.badge,
        { width: size, height: size, borderRadius: radius, backgroundColor: to },
        gradient(`linear-gradient(150deg, ${from}, ${to})`),
      ]}
    >
      <LeaveIcon name={icon} size={iconSize} color={tokens.textColors.onFill} />
    </View>
  );
}

const styles = StyleSheet.create({ badge: { flexShrink: 0, alignItems: 'center', justifyContent: 'center' } });
