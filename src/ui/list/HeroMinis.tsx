import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

export interface HeroMini {
  readonly key: string;
  readonly label: string;
  readonly value: string;
  readonly unit: string | null;
}

/** The smaller figures under the large one, side by side. */
export function HeroMinis({ minis }: { minis: readonly HeroMini[] }) {
  return (
    <View style={styles.row}>
      {minis.map(({ key, label, value, unit }) => (
        <View
          key={key}
          accessible
          accessibilityLabel={[label, value, unit].filter(Boolean).join(' ')}
          style={styles.tile}
        >
          <Text narrow variant="caption" numberOfLines={2} style={styles.label}>
            {label}
          </Text>
          <Text
            narrow
            variant="figureSm"
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.7}
            style={[styles.label, styles.value]}
          >
            {value}
            {unit ? (
              <Text narrow weight="bold" style={styles.value}>
                {` ${unit}`}
              </Text>
            ) : null}
          </Text>
        </View>
      ))}
    </View>
  );
}

const { onFill } = tokens.textColors;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8, marginTop: 14 },
  tile: {
    flex: 1,
    justifyContent: 'space-between',
    gap: 3,
    paddingVertical: 9,
    paddingHorizontal: 11,
    borderRadius: 14,
    backgroundColor: tokens.flat.heroMini,
  },
  label: { fontSize: 11, lineHeight: 14, color: onFill },
  value: { fontSize: 15, lineHeight: 22 },
});
