import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { EndVM } from '../model/resultsVM';
import { PlayerIcon } from './PlayerIcon';

// The faces of a lesson that has no result. Their buttons are the screen's.

const { tone, surfaces, textColors } = tokens;

export function OutOfTries({ vm: { title, body } }: { vm: EndVM }) {
  return (
    <View style={[styles.column, { marginTop: 40 }]}>
      <View style={[styles.round, { width: 88, height: 88, backgroundColor: tone.red.bg }]}>
        <PlayerIcon name="heart" size={40} strokeWidth={1.8} color={tone.red.fg} />
      </View>
      <Text variant="stateTitle" accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <Text variant="para" style={styles.body}>
        {body}
      </Text>
    </View>
  );
}

/** The server did not take the end of the lesson. */
export function FailedLine({ line }: { line: string }) {
  return (
    <View style={[styles.column, { marginTop: 80 }]}>
      <View style={[styles.round, { width: 72, height: 72, backgroundColor: surfaces.neutralFill }]}>
        <PlayerIcon name="alert" size={32} strokeWidth={1.8} color={textColors.stoneInk} />
      </View>
      <Text variant="stateTitle" accessibilityRole="alert" style={styles.title}>
        {line}
      </Text>
    </View>
  );
}

/** The end of the lesson is on its way, which can take some seconds on a weak line. */
export const Finishing = ({ line }: { line: string }) => (
  <Text variant="para" aria-live="polite" style={[styles.title, { marginTop: 80, color: textColors.secondary }]}>
    {line}
  </Text>
);

export const PlayerSkeleton = () => (
  <View {...hidden()} style={{ gap: 18 }}>
    <View style={styles.bar}>
      <View style={[styles.grey, { width: 36, height: 36, borderRadius: 18 }]} />
      <View style={[styles.grey, { flex: 1, height: 10, borderRadius: 5 }]} />
    </View>
    <View style={[styles.grey, { height: 360, borderRadius: 28 }]} />
  </View>
);

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: 14 },
  round: { borderRadius: 44, alignItems: 'center', justifyContent: 'center' },
  title: { textAlign: 'center', color: textColors.primary },
  body: { maxWidth: 300, textAlign: 'center', color: textColors.secondary },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44 },
  grey: { backgroundColor: '#E7E5DF' },
});
