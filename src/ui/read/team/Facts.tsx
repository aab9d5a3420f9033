/*
 * Lists label and value pairs in a titled card, one row per fact. The card draws nothing when the
 * list is empty, and TitledCard leaves out the heading when title is null.
 */
import { StyleSheet, View } from 'react-native';

import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { TitledCard } from './TitledCard';

/**
 * The key has to be unique within one list, since it is the React key of the row.
 */
export interface Fact {
  readonly key: string;
  readonly label: string;
  readonly value: string;
  /**
   * Turns the value to the danger ink; the label keeps its colour.
   */
  readonly warn: boolean;
}

/** What is known of a visit, a line each. */
export function Facts({ title, facts }: { title: string | null; facts: readonly Fact[] }) {
  // Without this, an empty list would leave a bare card with only its heading.
  if (facts.length === 0) return null;
  return (
    <TitledCard title={title}>
      {facts.map(({ key, label, value, warn }) => (
        <View key={key} accessible accessibilityLabel={joinA11y(label, value)} style={styles.line}>
          <Text variant="caption" style={styles.label}>
            {label}
          </Text>
          <Text variant="label" weight="bold" style={[styles.value, warn && styles.warn]}>
            {value}
          </Text>
        </View>
      ))}
    </TitledCard>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: 16 },
  label: { flexShrink: 1, color: textColors.secondary },
  value: { flexShrink: 1, color: textColors.primary, fontVariant: ['tabular-nums'] },
  warn: { color: textColors.dangerInk },
});
