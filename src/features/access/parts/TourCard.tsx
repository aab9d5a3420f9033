import { StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  icon: IconName;
  title: string;
  body: string;
  /** Drawn like the card that it tells of. */
  red?: boolean;
}

const { brand, textColors, tone, shadow } = tokens;
const RED = [
  { offset: 0, color: brand.red },
  { offset: 1, color: brand.redDeep },
];

/** One place of the app. */
export function TourCard({ icon, title, body, red = false }: Props) {
  return (
    <PulseCard style={[styles.card, red && styles.red]}>
      {red && <GradientFill stops={RED} angle={160} radius={22} />}
      <View style={[styles.tile, red && styles.redTile]}>
        <PulseIcon name={icon} size={24} color={red ? textColors.onFill : tone.trust.ink} />
      </View>
      <View style={styles.words}>
        <Text variant="bodyLarge" style={{ color: red ? textColors.onFill : textColors.primary }}>
          {title}
        </Text>
        <Text variant="meta" style={red ? styles.redBody : styles.body}>
          {body}
        </Text>
      </View>
    </PulseCard>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 14, padding: 16 },
  red: { backgroundColor: brand.red, boxShadow: shadow.liftRed },
  tile: {
    width: 48,
    height: 48,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tone.trust.bg,
  },
  redTile: { backgroundColor: 'rgba(255,255,255,0.18)' },
  words: { flex: 1, gap: 2 },
  body: { color: textColors.secondary },
  redBody: { color: textColors.onFill, opacity: 0.86 },
});
