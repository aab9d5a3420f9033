/*
 * Draws a rule as one compact row: a coloured dot, the label with its figures and notes, and a
 * small pill. It takes the same metric view as RuleBlock but leaves out the bar and the dates, and
 * it cannot be pressed. The row is read as one element, with a label joined from the same fields
 * as there.
 */
import { StyleSheet, View } from 'react-native';

import { joined } from '@/core/format/joined';
import { SmallPill } from '@/ui/read/cells/SmallPill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { MetricView } from '../model/metricVM';
import { DOT, PILL_TONE } from '../ruleTones';

/** A rule that does not apply, in a line. */
export function SafeLine({ rule }: { rule: MetricView }) {
  const { label, value, limit, pill, tone, projected, skipNote } = rule;
  // Value and limit share a single line, cut when too long, whereas the label may take two; a
  // falsy result drops the line.
  const figures = joined(value, limit);
  // The dot uses the tone unchanged, so info keeps its own colour here, unlike the grey of
  // RuleBlock's bar.
  return (
    <View accessible accessibilityLabel={joinA11y(label, value, limit, pill, projected, skipNote)} style={styles.row}>
      <View style={[styles.dot, { backgroundColor: DOT[tone] }]} />
      <View style={styles.words}>
        <Text variant="body" numberOfLines={2} style={styles.label}>
          {label}
        </Text>
        {figures && (
          <Text variant="meta" numberOfLines={1} style={styles.quiet}>
            {figures}
          </Text>
        )}
        {/* or the share would contradict that of the pages which count up to today */}
        {projected && (
          <Text variant="caption" style={styles.quiet}>
            {projected}
          </Text>
        )}
        {skipNote && (
          <Text variant="caption" style={styles.info}>
            {skipNote}
          </Text>
        )}
      </View>
      <SmallPill tone={PILL_TONE[tone]} text={pill} />
    </View>
  );
}

const { textColors, status } = tokens;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 10 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  words: { flex: 1, minWidth: 0 },
  label: { color: textColors.primary },
  quiet: { color: textColors.secondary },
  info: { color: status.info.ink },
});
