import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Chevron } from '@/ui/list/Chevron';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { scaleCap } from '@/ui/text/textScale';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import { CARD_META_LINES, type HubCard, openCard } from '../model/card';
import type { HubCardGroup } from '../model/r1HubVM';
import { tileRows } from '../model/tileRows';
import { GroupTitle } from './GroupTitle';
import { IconSquare } from './IconSquare';
import { useChooser } from './useChooser';

const EDGE = 16;
const GAP = 10;
const PADDING = 6;
const TITLE = 13.5;
/** "Opportunities", by the size of its letters. */
const LONGEST_WORD = 6.6;

/** Whether the services' names fit into a third of the screen: a phone breaks a word that is too long anywhere. */
function useFitsThree(): boolean {
  const { width, fontScale } = useWindowDimensions();
  const room = (width - 2 * EDGE - 2 * GAP) / 3 - 2 * PADDING;
  return room >= LONGEST_WORD * TITLE * Math.min(fontScale, scaleCap(TITLE, true));
}

/** A group of services under its name. */
export function CardGrid({ group, onOpen }: { group: HubCardGroup; onOpen: (target: string) => void }) {
  const { ask, sheet } = useChooser();
  const fitsThree = useFitsThree();
  const open = (card: HubCard) => openCard(card, onOpen, ask);
  return (
    <View>
      <GroupTitle title={group.title} />
      <View style={styles.rows}>
        {tileRows(group.cards, fitsThree).map((row) =>
          row.kind === 'wide' ? (
            <WideCard key={row.card.key} card={row.card} onPress={open} />
          ) : (
            <View key={row.cards.map(({ key }) => key).join('|')} style={styles.row}>
              {row.cards.map((card) => (
                <GridCard key={card.key} card={card} columns={row.columns} onPress={open} />
              ))}
            </View>
          ),
        )}
      </View>
      {sheet}
    </View>
  );
}

interface CardProps {
  card: HubCard;
  onPress: (card: HubCard) => void;
}

function GridCard({ card, columns, onPress }: CardProps & { columns: 2 | 3 }) {
  const { icon, tone, title, meta } = card;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={joinA11y(title, meta)}
      onPress={() => onPress(card)}
      style={columns === 2 ? halfStyle : thirdStyle}
    >
      <IconSquare tone={tone} icon={icon} size={52} radius={17} glyph={24} />
      <Text narrow variant="label" weight="semibold" numberOfLines={3} style={styles.gridTitle}>
        {title}
      </Text>
      {meta && (
        <Text narrow variant="caption" numberOfLines={CARD_META_LINES} style={styles.gridMeta}>
          {meta}
        </Text>
      )}
    </Pressable>
  );
}

function WideCard({ card, onPress }: CardProps) {
  const { icon, tone, title, meta } = card;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={joinA11y(title, meta)}
      onPress={() => onPress(card)}
      style={wideStyle}
    >
      <IconSquare tone={tone} icon={icon} size={48} radius={15} glyph={22} />
      <View style={styles.words}>
        <Text variant="body" weight="semibold" numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        {meta && (
          <Text variant="meta" numberOfLines={CARD_META_LINES} style={styles.meta}>
            {meta}
          </Text>
        )}
      </View>
      <Chevron />
    </Pressable>
  );
}

const { textColors, surfaces, flatShadow } = tokens;
const surface = {
  alignItems: 'center',
  borderRadius: 20,
  backgroundColor: surfaces.card,
  boxShadow: flatShadow.tile,
} as const;
const styles = StyleSheet.create({
  rows: { gap: GAP },
  row: { flexDirection: 'row', gap: GAP },
  grid: { ...surface, flex: 1, minWidth: 0, gap: 8, paddingVertical: 14, paddingHorizontal: PADDING },
  gridTitle: { fontSize: TITLE, textAlign: 'center', color: textColors.primary },
  gridMeta: { fontSize: 11.5, textAlign: 'center', color: textColors.tertiary },
  wide: { ...surface, flexDirection: 'row', gap: 14, padding: 14 },
  words: { flex: 1, minWidth: 0, gap: 2 },
  title: { color: textColors.primary },
  meta: { fontSize: 12.5, color: textColors.secondary },
});
const halfStyle = pressDim(0.75, [styles.grid, { minHeight: 118 }]);
const thirdStyle = pressDim(0.75, [styles.grid, { minHeight: 124 }]);
const wideStyle = pressDim(0.75, styles.wide);
