/*
 * Writes a label and then each name in a small rounded box, wrapping where the line is full. The
 * rest that is not named follows as a last box with its number.
 */
import { StyleSheet, View } from 'react-native';

import { isolateNumber } from '@/core/format/bidi';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { OffTodayVM } from '../model/teamVM';

/** Who is not there today, by name. */
export function OffToday({ vm: { label, people, more, a11y } }: { vm: OffTodayVM }) {
  // With two people and more at 3 the boxes read both names and then +3; at 0 nothing is added.
  // The id 'more' becomes a key beside those of the people, so it must differ from theirs.
  const names = [...people, ...(more > 0 ? [{ id: 'more', name: isolateNumber(`+${more}`) }] : [])];
  return (
    <View accessible accessibilityLabel={a11y} style={styles.line}>
      <Text variant="caption" style={styles.label}>
        {label}
      </Text>
      {names.map(({ id, name }) => (
        <View key={id} style={styles.name}>
          <Text variant="caption" style={styles.ink}>
            {name}
          </Text>
        </View>
      ))}
    </View>
  );
}

const { tone, textColors } = tokens;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  label: { color: textColors.secondary },
  name: { paddingVertical: 3, paddingHorizontal: 10, borderRadius: 12, backgroundColor: tone.stone.bg },
  ink: { color: tone.stone.ink },
});
