import { Pressable, StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { BentoBlock, SmallTileVM } from '../model/bentoVM';
import { tilePairs } from '../model/tileRows';
import { BigTile } from './BigTile';

interface Props {
  vm: BentoBlock;
  onOpen: (target: string) => void;
}

/** The tiles of "most used": one large beside the others, or pairs. */
export function Bento({ vm: { layout, big, small }, onOpen }: Props) {
  const tileOf = (tile: SmallTileVM) => <SmallTile key={tile.card.key} vm={tile} onOpen={onOpen} />;
  if (big && layout !== 'pairs') {
    return (
      <View style={styles.row}>
        <View style={styles.half}>
          <BigTile vm={big} onOpen={onOpen} />
        </View>
        {layout === 'split' && <View style={styles.half}>{small.map(tileOf)}</View>}
      </View>
    );
  }
  return (
    <View style={styles.rows}>
      {tilePairs(small).map(([first, second]) => (
        <View key={first.card.key} style={styles.row}>
          <View style={styles.half}>{tileOf(first)}</View>
          <View style={styles.half}>{second && tileOf(second)}</View>
        </View>
      ))}
    </View>
  );
}

function SmallTile({ vm: { card, status, badge }, onOpen }: { vm: SmallTileVM; onOpen: Props['onOpen'] }) {
  const { icon, title, target } = card;
  const { bg, fg, ink } = tokens.tone[card.tone];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={joinA11y(title, status, badge !== null && String(badge))}
      onPress={() => onOpen(target)}
      style={pressDim(0.8, [styles.small, { backgroundColor: bg }])}
    >
      <View style={styles.top}>
        <View style={styles.icon}>
          <LeaveIcon name={icon} size={20} strokeWidth={2} color={fg} />
        </View>
        {badge !== null && (
          <View style={styles.badge}>
            <Text fixed variant="micro" weight="heavy" style={styles.count}>
              {badge}
            </Text>
          </View>
        )}
      </View>
      <View>
        <Text narrow variant="body" weight="bold" numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        {status && (
          <Text narrow variant="caption" numberOfLines={2} style={{ color: ink }}>
            {status}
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
  rows: { gap: GAP },
  half: { flex: 1, minWidth: 0, gap: GAP },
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
