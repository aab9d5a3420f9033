import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { PulseIcon } from '@/ui/icon/PulseIcon';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { LineState } from '../model/libraryProgress';

const { success, info, neutral } = tokens.status;
const LOOK = {
  done: { ...success, icon: 'check' },
  working: { ...info, icon: null },
  paused: { ...neutral, icon: 'clock' },
  waiting_wifi: { ...neutral, icon: 'clock' },
} as const;

/** The round mark at the start of a line. */
export function StatusBadge({ state }: { state: LineState }) {
  const { fill, ink, icon } = LOOK[state];
  return (
    <View {...hidden()} style={[styles.badge, { backgroundColor: fill }]}>
      {icon ? (
        <PulseIcon name={icon} size={15} strokeWidth={2.4} color={ink} />
      ) : (
        <ActivityIndicator size={14} color={ink} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { width: 26, height: 26, borderRadius: 13, alignItems: 'center', justifyContent: 'center' },
});
