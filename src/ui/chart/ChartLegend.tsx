import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { LegendEntry } from './monthChart';
import type { Isolate } from './monthFilter';
import { Swatch } from './Swatch';

interface Props {
  legend: readonly LegendEntry[];
  isolate: Isolate;
  onPress: (key: string) => void;
}

/** What the colours mean. The entries that filter the chart have a line of their own, as the buttons that they are. */
export function ChartLegend({ legend, isolate, onPress }: Props) {
  const keys = legend.filter(({ isolates }) => !isolates);
  const filters = legend.filter(({ isolates }) => isolates);
  return (
    <>
      {keys.length > 0 && (
        <View style={styles.keys}>
          {keys.map((entry) => (
            <View key={entry.key} style={styles.entry}>
              <Meaning entry={entry} />
            </View>
          ))}
        </View>
      )}
      {filters.length > 0 && (
        <View style={styles.filters}>
          {filters.map((entry) => (
            <Press
              key={entry.key}
              accessibilityLabel={entry.label}
              selected={entry.key === isolate}
              hitSlop={4}
              onPress={() => onPress(entry.key)}
              style={entry.key === isolate ? chosenStyle : buttonStyle}
            >
              <Meaning entry={entry} />
            </Press>
          ))}
        </View>
      )}
    </>
  );
}

const Meaning = ({ entry: { key, label } }: { entry: LegendEntry }) => (
  <>
    <Swatch kind={key === 'target' ? 'tick' : key} />
    <Text variant="caption" style={styles.label}>
      {label}
    </Text>
  </>
);

const { textColors, line, status } = tokens;
const entry = { flexDirection: 'row', alignItems: 'center', gap: 5 } as const;
const button = {
  ...entry,
  flex: 1,
  justifyContent: 'center',
  minHeight: 36,
  paddingHorizontal: 6,
  borderRadius: 12,
  borderWidth: 1,
} as const;
const styles = StyleSheet.create({
  keys: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 10, rowGap: 4 },
  filters: { flexDirection: 'row', gap: 6 },
  entry,
  button: { ...button, borderColor: line.hair },
  chosen: { ...button, borderColor: textColors.blueInk, backgroundColor: status.info.fill },
  label: { flexShrink: 1, color: textColors.secondary },
});
const buttonStyle = pressDim(0.7, styles.button);
const chosenStyle = pressDim(0.7, styles.chosen);
