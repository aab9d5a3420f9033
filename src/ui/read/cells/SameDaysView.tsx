import { StyleSheet, View } from 'react-native';

import { textWidth } from '@/ui/chart/labelRoom';
import { PulseCard } from '@/ui/list/PulseCard';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { CardHead } from './CardHead';
import { PairBarRow, type PairBar } from './PairBarRow';
import { SmallPill } from './SmallPill';

export interface SameDaysCard {
  readonly title: string;
  readonly meta: string | null;
  readonly rows: readonly SameDaysRow[];
}

interface SameDaysRow {
  readonly key: string;
  readonly label: string;
  readonly delta: { readonly text: string; readonly tone: keyof typeof PILL_TONE } | null;
  readonly now: PairBar;
  readonly prev: PairBar;
}

const PILL_TONE = { up: 'green', down: 'red', flat: 'stone' } as const;

/** This month so far beside the same days of another one. */
export function SameDaysView({ card: { title, meta, rows } }: { card: SameDaysCard }) {
  const valueWidth = Math.max(
    ...rows.flatMap(({ now, prev }) => [now, prev].map(({ value }) => textWidth(value ?? '', 12))),
  );
  return (
    <PulseCard style={styles.card}>
      <CardHead title={title} meta={meta} />
      {rows.map(({ key, label, delta, now, prev }) => (
        <View
          key={key}
          accessible
          accessibilityLabel={joinA11y(label, delta?.text, now.label, now.value, prev.label, prev.value)}
          style={styles.row}
        >
          <View style={styles.head}>
            <Text variant="meta" weight="bold" style={styles.label}>
              {label}
            </Text>
            {delta && <SmallPill text={delta.text} tone={PILL_TONE[delta.tone]} />}
          </View>
          <PairBarRow bar={now} now valueWidth={valueWidth} />
          <PairBarRow bar={prev} now={false} valueWidth={valueWidth} />
        </View>
      ))}
    </PulseCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 14, padding: 16 },
  row: { gap: 6 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10 },
  label: { flexShrink: 1, color: tokens.textColors.primary },
});
