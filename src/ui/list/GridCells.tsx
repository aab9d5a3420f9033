import { Pressable, StyleSheet, View } from 'react-native';

import { chipA11y } from '@/ui/form/chipA11y';
import { Text } from '@/ui/text/Text';
import { CHOICE_FILL, useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

export interface GridCell {
  readonly key: string;
  readonly text: string;
  /** Read in place of `text`. */
  readonly label: string;
  readonly selected: boolean;
  /** Today, or what holds it. */
  readonly marked: boolean;
  readonly disabled: boolean;
  /** Keeps its place and shows nothing. */
  readonly outside?: boolean;
}

interface Props {
  label: string;
  rows: readonly (readonly GridCell[])[];
  onPress: (key: string) => void;
}

/** Days or months in rows of equal cells, one of them chosen. */
export function GridCells({ label, rows, onPress }: Props) {
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={styles.grid}>
      {rows.map((row) => (
        <View key={row[0]?.key} style={styles.row}>
          {row.map(({ key, ...cell }) =>
            cell.outside ? (
              <View key={key} style={styles.cell} />
            ) : (
              <Cell key={key} {...cell} onPress={() => onPress(key)} />
            ),
          )}
        </View>
      ))}
    </View>
  );
}

function Cell({ text, label, selected, marked, disabled, onPress }: Omit<GridCell, 'key'> & { onPress: () => void }) {
  const fill = CHOICE_FILL[useFinish().choice];
  const ink = selected ? tokens.textColors.onFill : disabled ? tokens.line.hair2 : tokens.textColors.primary;
  return (
    <Pressable {...chipA11y(label, selected)} disabled={disabled} onPress={onPress} style={styles.cell}>
      {({ pressed }) => (
        <View
          style={[
            styles.face,
            marked && { borderColor: fill },
            selected && { backgroundColor: fill },
            pressed && styles.pressed,
          ]}
        >
          <Text narrow variant="body" weight={selected || marked ? 'semibold' : 'regular'} style={{ color: ink }}>
            {text}
          </Text>
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  grid: { flexGrow: 1 },
  row: { flexGrow: 1, flexDirection: 'row' },
  cell: { flex: 1, minHeight: 44, padding: 2 },
  face: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    borderWidth: 1.5,
    borderColor: 'transparent',
  },
  pressed: { backgroundColor: tokens.tint.blue },
});
