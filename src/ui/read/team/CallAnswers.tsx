/*
 * Lists the answers of a call in a titled card, label over value, and draws nothing, not even the
 * title, when there are none.
 */
import { StyleSheet, View } from 'react-native';

import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { TitledCard } from './TitledCard';

export interface CallAnswer {
  readonly key: string;
  readonly label: string;
  readonly value: string;
  /** Null for what is no yes-or-no question. */
  readonly yes: boolean | null;
}

/** What was answered during a call. */
export function CallAnswers({ title, lines }: { title: string | null; lines: readonly CallAnswer[] }) {
  if (lines.length === 0) return null;
  // Label and value are read out as one item. Bold marks a yes, while false and null both look
  // regular, so the value's text has to tell those two apart.
  return (
    <TitledCard title={title}>
      {lines.map(({ key, label, value, yes }) => (
        <View key={key} accessible accessibilityLabel={joinA11y(label, value)} style={styles.answer}>
          <Text variant="caption" style={styles.label}>
            {label}
          </Text>
          <Text variant="label" weight={yes ? 'bold' : 'regular'} style={styles.value}>
            {value}
          </Text>
        </View>
      ))}
    </TitledCard>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  answer: { gap: 1 },
  label: { color: textColors.secondary },
  value: { color: textColors.primary },
});
