import { Pressable, StyleSheet, View } from 'react-native';

import { Track } from '@/ui/chart/Track';
import { PulseCard } from '@/ui/pulse/PulseCard';
import { Pill } from '@/ui/shared/Pill';
import { pressDim } from '@/ui/shared/pressDim';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { OwnerSalesVM } from '../model/ownerSalesVM';

interface Props {
  vm: OwnerSalesVM;
  onDetails?: () => void;
}

/** What the company has sold this month, against last year. */
export const OwnerSales = ({ vm, onDetails }: Props) => (
  <PulseCard style={styles.card}>
    <Text variant="meta" style={styles.quiet}>
      {vm.scope}
    </Text>
    <View style={styles.figure}>
      <Text variant="figure" numberOfLines={1} adjustsFontSizeToFit style={styles.ink}>
        {vm.figure}
      </Text>
      {vm.unit && (
        <Text variant="body" weight="semibold" style={styles.quiet}>
          {vm.unit}
        </Text>
      )}
    </View>
    {vm.compare.length > 0 && (
      <View style={styles.compare}>
        {vm.compare.map(({ text, up }) => (
          <Pill key={text} pill={{ tone: up ? 'green' : 'amber', label: text }} />
        ))}
      </View>
    )}
    {vm.bars.map(({ key, label, value, fraction }) => (
      <View key={key} style={styles.bar}>
        <Text variant="meta" style={styles.year}>
          {label}
        </Text>
        <View style={styles.track}>
          <Track
            height={10}
            fill={Math.round(100 * fraction)}
            color={key === 'now' ? tokens.brand.trust : tokens.brand.stone}
          />
        </View>
        <Text variant="meta" weight="bold" style={styles.ink}>
          {value}
        </Text>
      </View>
    ))}
    <View style={styles.foot}>
      <Text variant="caption" weight="regular" style={[styles.quiet, styles.words]}>
        {vm.foot}
      </Text>
      {vm.details && onDetails && (
        <Pressable
          accessibilityRole="link"
          accessibilityLabel={vm.details}
          hitSlop={10}
          onPress={onDetails}
          style={link}
        >
          <Text variant="label" style={styles.link}>
            {vm.details}
          </Text>
        </Pressable>
      )}
    </View>
  </PulseCard>
);

const link = pressDim(0.6, null);
const { textColors } = tokens;
const styles = StyleSheet.create({
  card: { gap: 10, padding: 18 },
  ink: { color: textColors.primary },
  quiet: { color: textColors.secondary },
  figure: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  compare: { alignItems: 'flex-start', gap: 6 },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  year: { width: 40, color: textColors.secondary },
  track: { flex: 1 },
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingTop: 10,
    borderTopWidth: 1,
    borderTopColor: tokens.line.hair,
  },
  words: { flex: 1 },
  link: { color: textColors.redInk },
});
