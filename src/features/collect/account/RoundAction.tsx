/*
 * A round icon button with a caption, made to stand in a row with others of its kind. It keeps no
 * state: the caller decides when it is disabled.
 */
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/**
 * Without a colour the icon takes the primary text colour; the caption is not affected by it.
 */
interface Props {
  icon: IconName;
  label: string;
  color?: string;
  disabled?: boolean;
  onPress: () => void;
}

/** One of a row of equal actions. */
export const RoundAction = ({ icon, label, color = tokens.textColors.primary, disabled = false, onPress }: Props) => (
  <Press
    accessibilityLabel={label}
    disabled={disabled}
    onPress={onPress}
    dim={0.6}
    style={[styles.action, disabled && styles.off]}
  >
    <View style={styles.tile}>
      <PulseIcon name={icon} size={23} color={color} />
    </View>
    <Text narrow variant="caption" numberOfLines={1} adjustsFontSizeToFit>
      {label}
    </Text>
  </Press>
);

/**
 * Equal flex gives the buttons of a row the same width whatever their captions, which shrink to
 * fit one line. The radius of 27 is half of 54, which makes the tile a circle.
 */
const styles = StyleSheet.create({
  action: { flex: 1, alignItems: 'center', gap: 4 },
  off: { opacity: 0.4 },
  tile: {
    width: 54,
    height: 54,
    borderRadius: 27,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: tokens.line.hair,
    backgroundColor: '#FFFFFF',
  },
});
