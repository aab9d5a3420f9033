import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { LineState } from '../model/libraryProgress';
import { StatusBadge } from './StatusBadge';

/** How far one part of the employee's data has come. */
export function Line({ state, label }: { state: LineState; label: string }) {
  const isQuiet = state === 'paused' || state === 'waiting_wifi';
  return (
    <View style={styles.line}>
      <StatusBadge state={state} />
      <Text variant="body" style={[styles.label, isQuiet && styles.quiet]}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 1, color: tokens.textColors.primary },
  quiet: { color: tokens.textColors.secondary },
});
