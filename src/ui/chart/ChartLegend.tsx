import { Pressable, StyleSheet, View } from 'react-native';

import { pressDim } from '@/ui/shared/pressDim';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { LegendEntry } from './monthChart';
import type { Isolate } from './monthFilter';
import { Swatch } from './Swatch';

interface Props {
  legend: readonly LegendEntry[];
  isolate: Isolate;
  onPress: (key: string) => void;
}

/** What the colours mean. The entries that filter the chart look like the buttons that they are. */
export function ChartLegend({ legend, isolate, onPress }: Props) {
  return (
    <View style={styles.legend}>
      {legend.map(({ key, label, isolates }) => {
        const content = (
          <>
            <Swatch kind={key === 'target' ? 'tick' : key} />
            <Text variant="caption" style={styles.label}>
              {label}
            </Text>
          </>
        );
        if (!isolates) {
          return (
            <View key={key} style={styles.entry}>
              {content}
            </View>
          );
        }
        return (
          <Pressable
            key={key}
            accessibilityRole="button"
            accessibilityLabel={label}
            aria-selected={key === isolate}
            hitSlop={6}
            onPress={() => onPress(key)}
            style={key === isolate ? chosenStyle : buttonStyle}
          >
            {content}
          </Pressable>
        );
      })}
    </View>
  );
}

const { textColors, line, status } = tokens;
const entry = { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 30 } as const;
const button = { ...entry, paddingHorizontal: 10, borderRadius: 15, borderWidth: 1 } as const;
const styles = StyleSheet.create({
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12, rowGap: 8 },
  entry,
  button: { ...button, borderColor: line.hair },
  chosen: { ...button, borderColor: textColors.blueInk, backgroundColor: status.info.fill },
  label: { color: textColors.secondary },
});
const buttonStyle = pressDim(0.7, styles.button);
const chosenStyle = pressDim(0.7, styles.chosen);
