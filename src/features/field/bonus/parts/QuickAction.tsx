import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import type { GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { type Tone, TONES } from '../../kit/ink';
import { look } from '../../kit/look';

interface Props {
  icon: GlassIconName;
  tone: Tone;
  title: string;
  subtitle: string;
  onPress: () => void;
}

/** A way into another screen. It takes an equal share of its row. */
export const QuickAction = ({ icon, tone, title, subtitle, onPress }: Props) => (
  <Press accessibilityLabel={joinA11y(title, subtitle)} dim={0.7} onPress={onPress} style={styles.share}>
    <GlassCard variant="soft" style={styles.card}>
      <View style={[styles.badge, { backgroundColor: TONES[tone].bg }]}>
        <GlassIcon name={icon} size={19} color={TONES[tone].fg} />
      </View>
      <View style={styles.words}>
        <Text variant="meta" weight="bold" numberOfLines={1} style={look.ink}>
          {title}
        </Text>
        <Text variant="micro" numberOfLines={1} style={look.soft}>
          {subtitle}
        </Text>
      </View>
    </GlassCard>
  </Press>
);

const styles = StyleSheet.create({
  share: { flexGrow: 1, flexBasis: '45%', minWidth: 0 },
  card: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 10 },
  badge: { alignItems: 'center', justifyContent: 'center', width: 38, height: 38, borderRadius: 19 },
  words: { flex: 1, alignItems: 'flex-start', minWidth: 0 },
});
