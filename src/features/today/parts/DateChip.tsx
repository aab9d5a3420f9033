import { StyleSheet, View } from 'react-native';

import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

/** A leaf of a calendar. The row that it stands in says the date. */
export const DateChip = ({ weekday, day }: { weekday: string; day: number }) => (
  <View {...hidden()} style={styles.leaf}>
    <View style={styles.band}>
      <Text variant="micro" numberOfLines={1} style={styles.weekday}>
        {weekday}
      </Text>
    </View>
    <Figure size={17} color={tokens.textColors.primary} style={styles.day}>
      {day}
    </Figure>
  </View>
);

const styles = StyleSheet.create({
  leaf: {
    width: 42,
    minHeight: 50,
    alignItems: 'center',
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: tokens.surfaces.card,
    boxShadow: tokens.flatShadow.hair,
  },
  band: { alignSelf: 'stretch', alignItems: 'center', paddingVertical: 1, backgroundColor: tokens.brand.red },
  weekday: { fontSize: 10, color: tokens.textColors.onFill },
  day: { lineHeight: 28 },
});
