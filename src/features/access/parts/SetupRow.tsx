import { StyleSheet, View } from 'react-native';

import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { innerRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  title: string;
  detail?: string | null;
  selected: boolean;
  onPress: () => void;
}

/** One choice of a short list. The view around the list has the role `radiogroup`. */
export function SetupRow({ title, detail, selected, onPress }: Props) {
  return (
    <PressRow
      accessibilityRole="radio"
      accessibilityLabel={joinA11y(title, detail)}
      selected={selected}
      onPress={onPress}
      dim={0.8}
      style={[styles.row, selected ? styles.chosen : styles.rest]}
    >
      <View style={styles.words}>
        <Text variant="body" weight="semibold" style={styles.title}>
          {title}
        </Text>
        {detail ? (
          <Text variant="meta" style={styles.detail}>
            {detail}
          </Text>
        ) : null}
      </View>
      <View {...hidden()} style={[styles.mark, selected && styles.marked]} />
    </PressRow>
  );
}

const { surfaces, textColors, control, line, shadow } = tokens;
const INSET = { x: 18, y: 14 };
const styles = StyleSheet.create({
  row: {
    gap: 14,
    minHeight: 72,
    borderRadius: 22,
    backgroundColor: surfaces.card,
  },
  rest: innerRing(1, line.hair, INSET),
  chosen: { ...innerRing(2, surfaces.trust, INSET), boxShadow: shadow.lift1 },
  words: { flex: 1, gap: 2 },
  // a language's own name stands where the others begin, whichever way it is written
  title: { alignSelf: 'flex-start', color: textColors.primary },
  detail: { color: textColors.secondary },
  mark: { width: 24, height: 24, borderRadius: 12, borderWidth: 2, borderColor: control.ring },
  marked: { borderWidth: 7, borderColor: surfaces.trust },
});
