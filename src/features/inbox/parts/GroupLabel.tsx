import { StyleSheet } from 'react-native';

import { Text } from '@/ui/text/Text';

import { GROUP_LABEL_INK, OVERDUE_LABEL_INK } from './rowTokens';

interface Props {
  label: string;
  /** Amber for what has waited too long. */
  tone?: 'plain' | 'amber';
}

/** The heading over a group of rows. */
export function GroupLabel({ label, tone = 'plain' }: Props) {
  return (
    <Text variant="label" accessibilityRole="header" style={tone === 'amber' ? styles.amber : styles.plain}>
      {label}
    </Text>
  );
}

const label = { fontSize: 13, marginTop: 16, marginBottom: 8, marginHorizontal: 6 } as const;
const styles = StyleSheet.create({
  plain: { ...label, color: GROUP_LABEL_INK },
  amber: { ...label, color: OVERDUE_LABEL_INK },
});
