import { StyleSheet } from 'react-native';

import { Press } from '@/ui/button/Press';
import type { GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';

import { type Tone, TONES } from './ink';

interface Props {
  icon: GlassIconName;
  label: string;
  tone?: Tone;
  disabled?: boolean;
  onPress: () => void;
}

export const RoundBtn = ({ icon, label, tone = 'red', disabled, onPress }: Props) => (
  <Press
    accessibilityLabel={label}
    hitSlop={8}
    dim={0.6}
    disabled={disabled}
    onPress={onPress}
    style={[styles.circle, { backgroundColor: TONES[tone].bg }, disabled && styles.off]}
  >
    <GlassIcon name={icon} size={17} color={TONES[tone].fg} />
  </Press>
);

const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center', width: 34, height: 34, borderRadius: 17 },
  off: { opacity: 0.35 },
});
