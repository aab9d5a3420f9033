import { StyleSheet } from 'react-native';

import { GlassCard } from '@/ui/looks/glass/GlassCard';
import type { GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX, type TintTone } from '@/ui/looks/glass/gx';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  icon: GlassIconName;
  tone: TintTone;
  value: string;
  label: string;
}

/** One figure of the month, beside others. */
export const SummaryTile = ({ icon, tone, value, label }: Props) => (
  <GlassCard variant="soft" style={styles.tile}>
    <GlassIcon name={icon} size={18} color={GX.tint[tone].fg} />
    <Figure size={22} color={GX.label}>
      {value}
    </Figure>
    <Text narrow variant="caption" numberOfLines={1} style={styles.label}>
      {label}
    </Text>
  </GlassCard>
);

const styles = StyleSheet.create({
  tile: { flex: 1, alignItems: 'center', gap: 2, minWidth: 0, paddingVertical: 12, paddingHorizontal: 6 },
  label: { color: tokens.textColors.secondary },
});
