/*
 * Draws one card with a section for each block, followed by the tasks line if there is one. Each
 * block is a single accessibility element, so a screen reader speaks its title, percentage and
 * line together. Whatever is left of a block once its texts are taken out is passed to `KpiBar`,
 * so a field added to the block reaches the bar too. The first section has no rule above it,
 * whether it is a block or the tasks line.
 */
import { StyleSheet, View } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { KpiBar } from '../KpiBar';
import type { KpiDetailView } from '../model/kpiDetailVM';

/** What the score is made of, part by part. */
export const PartsCard = ({ vm: { blocks, tasksLine } }: { vm: Pick<KpiDetailView, 'blocks' | 'tasksLine'> }) => (
  <PulseCard style={styles.card}>
    {blocks.map(({ key, title, pctText, line, ...bar }, at) => (
      <View
        key={key}
        accessible
        accessibilityLabel={joinA11y(title, pctText, line)}
        style={at > 0 ? styles.next : styles.part}
      >
        <View style={styles.head}>
          <Text variant="body" weight="bold" style={styles.title}>
            {title}
          </Text>
          <Text variant="bodyLarge" weight="heavy" style={styles.ink}>
            {pctText}
          </Text>
        </View>
        <KpiBar {...bar} height={10} />
        {line && (
          <Text variant="meta" style={styles.line}>
            {line}
          </Text>
        )}
      </View>
    ))}
    {tasksLine && (
      <View style={blocks.length > 0 ? styles.next : styles.part}>
        <Text variant="body" weight="bold" style={styles.ink}>
          {tasksLine}
        </Text>
      </View>
    )}
  </PulseCard>
);

/**
 * Stands outside `styles` because `title` spreads it, and an entry cannot refer to its siblings
 * while the object is being built.
 */
const ink = { color: tokens.textColors.primary } as const;
const part = { paddingVertical: 12 } as const;
const styles = StyleSheet.create({
  card: { paddingVertical: 4, paddingHorizontal: 16 },
  part,
  next: { ...part, borderTopWidth: 1, borderTopColor: tokens.line.hair },
  head: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: 12 },
  title: { ...ink, flexShrink: 1 },
  ink,
  line: { marginTop: 8, color: tokens.textColors.secondary },
});
