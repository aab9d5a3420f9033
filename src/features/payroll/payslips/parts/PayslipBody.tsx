import { StyleSheet, View } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { SummaryHero } from '@/ui/list/SummaryHero';
import { Note } from '@/ui/status/Note';
import { StatusBanner } from '@/ui/status/StatusBanner';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { LinesVM, LineVM, PayslipVM } from '../model/payslipVM';

export function PayslipBody({ vm }: { vm: PayslipVM }) {
  return (
    <>
      {vm.withdrawn && (
        <View accessibilityRole="alert">
          <StatusBanner variant="offline" icon="undo" text={vm.withdrawn} />
        </View>
      )}
      {vm.stale && <StatusBanner variant="attention" text={vm.stale} />}
      <SummaryHero {...vm.hero} />
      {vm.sections.map((section) => (
        <PayslipLines key={section.title} vm={section} muted={vm.withdrawn !== null} />
      ))}
      {vm.note && <Note text={vm.note} />}
      {vm.hint && (
        <Text variant="note" style={styles.quiet}>
          {vm.hint}
        </Text>
      )}
      {vm.received && <Note tone="success" text={vm.received} />}
    </>
  );
}

function PayslipLines({ vm: { title, lines, total, negative }, muted }: { vm: LinesVM; muted: boolean }) {
  const all = total ? [...lines, total] : lines;
  return (
    <View style={styles.section}>
      <Text variant="heading" accessibilityRole="header" style={styles.ink}>
        {title}
      </Text>
      <PulseCard style={styles.card}>
        {all.map((line, at) => (
          // oxlint-disable-next-line react/no-array-index-key -- two lines may be the very same
          <LineRow key={at} line={line} isFirst={at === 0} isTotal={line === total} isQuiet={negative || muted} />
        ))}
      </PulseCard>
    </View>
  );
}

interface LineProps {
  line: LineVM;
  isFirst: boolean;
  isTotal: boolean;
  isQuiet: boolean;
}

const LineRow = ({ line, isFirst, isTotal, isQuiet }: LineProps) => (
  <View
    accessible
    accessibilityLabel={line.a11y}
    style={[styles.row, !isFirst && styles.ruled, isTotal && styles.total, line.reason !== null && styles.top]}
  >
    <View style={styles.words}>
      <Text variant="body" weight={isTotal ? 'bold' : 'regular'} style={styles.ink}>
        {line.label}
      </Text>
      {line.reason && (
        <Text variant="caption" style={styles.quiet}>
          {line.reason}
        </Text>
      )}
    </View>
    {line.amount && (
      <Text
        variant={isTotal ? 'heading' : 'body'}
        weight={isTotal ? 'heavy' : 'bold'}
        style={[styles.figure, isQuiet ? styles.quiet : styles.ink]}
      >
        {line.amount}
      </Text>
    )}
  </View>
);

const styles = StyleSheet.create({
  section: { gap: 8, marginTop: 6 },
  card: { overflow: 'hidden' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 48,
    paddingHorizontal: 16,
    paddingVertical: 10,
  },
  ruled: { borderTopWidth: 1, borderColor: tokens.line.hair },
  total: { minHeight: 56, backgroundColor: tokens.flat.totalFill },
  top: { alignItems: 'flex-start' },
  words: { flex: 1, gap: 3 },
  figure: { fontVariant: ['tabular-nums'] },
  ink: { color: tokens.textColors.primary },
  quiet: { color: tokens.textColors.secondary },
});
