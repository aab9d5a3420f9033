/*
 * Sets two figures against each other in a card: a title with an optional change chip, then one
 * line and one bar for each side. compareView does the reckoning and wording, and this component
 * lays out what it returns. Both sides run through the same markup, so they differ in colour and
 * content alone.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { Card } from '../../kit/Card';
import { REPORT_COLORS } from '../../kit/palette';
import { compareView } from '../copy/views';
import type { BlockOf } from '../data/answer';
import { AnswerBar } from './AnswerBar';
import { DeltaChip } from './DeltaChip';

/** Two figures against each other. */
export function CompareCard({ block }: { block: BlockOf<'compare'> }) {
  const { lang, r } = useBoardCopy();
  // The values are still copy and become text through r while drawing. Without a delta there is no
  // chip. Key and colour are set after each side is spread, so nothing in the view can override
  // them.
  const { title, a, b, delta } = compareView(block, lang);
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <Text variant="label" numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        {delta && <DeltaChip {...delta} size="md" />}
      </View>
      {[
        { ...a, key: 'a', color: REPORT_COLORS.ink },
        { ...b, key: 'b', color: REPORT_COLORS.erbil },
      ].map(({ key, label, value, pct, color }) => (
        <View key={key} style={styles.side}>
          <View style={styles.line}>
            <Text variant="meta" numberOfLines={1} style={styles.label}>
              {label}
            </Text>
            <Text variant="heading" numberOfLines={1} style={styles.value}>
              {r(value)}
            </Text>
          </View>
          <AnswerBar pct={pct} color={color} height={6} />
        </View>
      ))}
    </Card>
  );
}

const { textColors } = tokens;
/**
 * The label takes the free width and is cut to one line, while the value does not shrink: a long
 * name gives way before the figure does.
 */
const styles = StyleSheet.create({
  card: { gap: 12 },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  title: { flex: 1, color: textColors.primary },
  side: { gap: 5 },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  label: { flex: 1, color: textColors.secondary },
  value: { flexShrink: 0, fontVariant: ['tabular-nums'], color: textColors.primary },
});
