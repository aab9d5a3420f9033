import { StyleSheet, View } from 'react-native';

import { SKU_FILL } from '@/ui/chart/chartColors';
import { MiniTrack } from '@/ui/chart/MiniTrack';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { PiecesCard } from '../model/piecesVM';

/** The products that sold most, each towards its own target. */
export function SkuLines({ skus }: Pick<PiecesCard, 'skus'>) {
  if (skus.length === 0) return null;
  return (
    <View style={styles.block}>
      {skus.map(({ key, name, quantity, fill, tone }) => (
        <View key={key} accessible accessibilityLabel={joinA11y(name, quantity)} style={styles.sku}>
          <View style={styles.line}>
            <Text variant="label" weight="semibold" numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            <Text variant="label" weight="bold" style={styles.ink}>
              {quantity}
            </Text>
          </View>
          {fill !== null && <MiniTrack fill={fill} color={SKU_FILL[tone]} />}
        </View>
      ))}
    </View>
  );
}

const { textColors, line } = tokens;
const styles = StyleSheet.create({
  block: { gap: 11, marginTop: 14, paddingTop: 14, borderTopWidth: 1, borderTopColor: line.hair },
  sku: { gap: 5 },
  line: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: 10 },
  name: { flexShrink: 1, color: textColors.primary },
  ink: { color: textColors.primary },
});
