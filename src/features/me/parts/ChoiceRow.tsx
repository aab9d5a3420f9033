import { StyleSheet, View } from 'react-native';

import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  title: string;
  meta: string | null;
  selected: boolean;
  onPress: () => void;
}

/** One of a few answers, in a card. */
export function ChoiceRow({ title, meta, selected, onPress }: Props) {
  return (
    <PressRow
      accessibilityRole="radio"
      accessibilityLabel={joinA11y(title, meta)}
      selected={selected}
      onPress={onPress}
      style={styles.row}
    >
      <View style={styles.words}>
        <Text variant="body" weight="semibold" style={styles.title}>
          {title}
        </Text>
        {meta && (
          <Text variant="meta" style={styles.meta}>
            {meta}
          </Text>
        )}
      </View>
      <View {...hidden()} style={[styles.mark, selected && styles.chosen]} />
    </PressRow>
  );
}

const { textColors, control, surfaces } = tokens;
const styles = StyleSheet.create({
  row: {
    minHeight: 64,
    paddingVertical: 10,
    paddingHorizontal: 16,
  },
  words: { flex: 1, minWidth: 0 },
  // a language's own name stands where the others begin, whichever way it is written
  title: { alignSelf: 'flex-start', color: textColors.primary },
  meta: { color: textColors.secondary },
  mark: { width: 24, height: 24, borderRadius: 12, borderWidth: 2, borderColor: control.ring },
  chosen: { borderWidth: 7, borderColor: surfaces.trust },
});
