import { Pressable, StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/shared/LeaveIcon';
import { pressDim } from '@/ui/shared/pressDim';
import { FLAT_TILE, TILE } from '@/ui/shared/tones';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { BentoModel, SmallTileModel } from '../model/hubVM';
import { BigTile } from './BigTile';

interface Props {
  vm: BentoModel;
  onOpen: (target: string) => void;
}

/** The tiles of "most used": one large beside the others, or pairs. */
export function Bento({ vm: { big, small }, onOpen }: Props) {
  if (!big) {
    return (
      <View style={styles.pairs}>
        {small.map((tile) => (
          <View key={tile.card.key} style={styles.half}>
            <SmallTile vm={tile} onOpen={onOpen} />
          </View>
        ))}
      </View>
    );
  }
  return (
    <View style={styles.row}>
      <BigTile vm={big} onOpen={onOpen} />
      {small.length > 0 && (
        <View style={styles.column}>
          {small.map((tile) => (
            <SmallTile key={tile.card.key} vm={tile} onOpen={onOpen} />
          ))}
        </View>
      )}
    </View>
  );
}

function SmallTile({ vm: { card, badge }, onOpen }: { vm: SmallTileModel; onOpen: Props['onOpen'] }) {
  const { icon, tone, title, meta, target } = card;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={joinA11y(title, meta, badge !== null && String(badge))}
      onPress={() => onOpen(target)}
      style={pressDim(0.8, [styles.small, { backgroundColor: TILE[tone].fill }])}
    >
      <View style={styles.top}>
        <View style={styles.icon}>
          <LeaveIcon name={icon} size={20} strokeWidth={2} color={FLAT_TILE[tone].fg} />
        </View>
        {badge !== null && (
          <View style={styles.badge}>
            <Text variant="micro" weight="heavy" style={styles.count}>
              {badge}
            </Text>
          </View>
        )}
      </View>
      <View>
        <Text variant="body" weight="bold" numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        {meta && (
          <Text variant="caption" numberOfLines={2} style={{ color: TILE[tone].ink }}>
            {meta}
          </Text>
        )}
      </View>
    </Pressable>
  );
}

const GAP = 10;
const { textColors, surfaces } = tokens;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: GAP },
  column: { flex: 1, gap: GAP },
  pairs: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -GAP / 2, rowGap: GAP },
  half: { width: '50%', paddingHorizontal: GAP / 2 },
  small: { flexGrow: 1, justifyContent: 'space-between', gap: 12, minHeight: 112, padding: 14, borderRadius: 24 },
  top: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-between' },
  icon: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: surfaces.card,
  },
  badge: {
    minWidth: 22,
    minHeight: 20,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 10,
    backgroundColor: surfaces.brandRed,
  },
  count: { color: textColors.onFill },
  title: { color: textColors.primary },
});
