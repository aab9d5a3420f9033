import { StyleSheet, View } from 'react-native';

import { joined } from '@/core/format/joined';
import { Press } from '@/ui/button/Press';
import { PulseCard } from '@/ui/list/PulseCard';
import { Pill } from '@/ui/status/Pill';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { PayrollHomeVM } from '../model/homeVM';
import { Envelope } from './Envelope';

export function PayrollHomeCard({ vm, onOpen }: { vm: PayrollHomeVM; onOpen: (target: string) => void }) {
  return (
    <Press accessibilityLabel={vm.a11y} dim={0.85} onPress={() => onOpen(vm.target)} style={styles.section}>
      <PulseCard style={styles.card}>
        <Envelope />
        <View style={styles.head}>
          <Text variant="caption" weight="bold" style={styles.waiting}>
            {vm.waiting}
          </Text>
          <Text variant="heading" style={styles.ink}>
            {vm.title}
          </Text>
          <Text variant="caption" style={styles.quiet}>
            {vm.since}
          </Text>
        </View>
        <View style={styles.amount}>
          <Text variant="display" style={styles.ink}>
            {vm.amount}
          </Text>
          <Text variant="label" style={styles.quiet}>
            {vm.currency}
          </Text>
        </View>
        {[vm.people, vm.signed, vm.line].map((text) => (
          <Text key={text} variant="meta" style={styles.quiet}>
            {text}
          </Text>
        ))}
        {vm.cash && (
          <View style={styles.amount}>
            <Text variant="meta" style={styles.ink}>
              {joined(vm.cash.label, vm.cash.amount)}
            </Text>
            <Pill pill={{ tone: vm.cash.covers ? 'green' : 'amber', label: vm.cash.badge }} />
          </View>
        )}
        <View style={styles.cta}>
          <Text variant="label" weight="bold" style={styles.ctaText}>
            {vm.cta}
          </Text>
        </View>
      </PulseCard>
    </Press>
  );
}

const { primary, secondary, redInk, onFill } = tokens.textColors;

const styles = StyleSheet.create({
  section: { marginTop: 16 },
  card: { padding: 16, gap: 2 },
  head: { minHeight: 76, paddingEnd: 88 },
  amount: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 6 },
  cta: {
    minHeight: 44,
    marginTop: 10,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: tokens.flat.charcoal,
  },
  ctaText: { color: onFill },
  waiting: { color: redInk },
  ink: { color: primary },
  quiet: { color: secondary },
});
