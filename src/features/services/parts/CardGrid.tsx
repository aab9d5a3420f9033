import { Pressable, StyleSheet, View } from 'react-native';

import { Chevron } from '@/ui/shared/Chevron';
import { pressDim } from '@/ui/shared/pressDim';
import { SectionTitle } from '@/ui/shared/SectionTitle';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { HubRow } from '../hubRow';
import type { HubGroup } from '../model/hubVM';
import { tileRows } from '../model/tileRows';
import { IconSquare } from './IconSquare';

interface CardProps {
  card: HubRow;
  onOpen: (target: string) => void;
}

/** A group of services under its name. */
export function CardGrid({ group, onOpen }: { group: HubGroup; onOpen: (target: string) => void }) {
  return (
    <View>
      <SectionTitle title={group.title} />
      <View style={styles.rows}>
        {tileRows(group.cards).map((cards) => {
          const Card = cards.length > 1 ? GridCard : WideCard;
          return (
            <View key={cards.map(({ key }) => key).join('|')} style={styles.row}>
              {cards.map((card) => (
                <Card key={card.key} card={card} onOpen={onOpen} />
              ))}
            </View>
          );
        })}
      </View>
    </View>
  );
}

function GridCard({ card: { icon, tone, title, meta, target }, onOpen }: CardProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={joinA11y(title, meta)}
      onPress={() => onOpen(target)}
      style={gridStyle}
    >
      <IconSquare tone={tone} icon={icon} size={52} />
      <Text variant="label" weight="semibold" numberOfLines={3} style={styles.gridTitle}>
        {title}
      </Text>
      {meta && (
        <Text variant="caption" numberOfLines={META_LINES} style={styles.gridMeta}>
          {meta}
        </Text>
      )}
    </Pressable>
  );
}

function WideCard({ card: { icon, tone, title, meta, target }, onOpen }: CardProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={joinA11y(title, meta)}
      onPress={() => onOpen(target)}
      style={wideStyle}
    >
      <IconSquare tone={tone} icon={icon} size={48} />
      <View style={styles.words}>
        <Text variant="body" weight="semibold" numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        {meta && (
          <Text variant="meta" numberOfLines={META_LINES} style={styles.meta}>
            {meta}
          </Text>
        )}
      </View>
      <Chevron />
    </Pressable>
  );
}

const META_LINES = 2;
const { textColors, surfaces, flatShadow } = tokens;
const card = {
  flex: 1,
  alignItems: 'center',
  borderRadius: 20,
  backgroundColor: surfaces.card,
  boxShadow: flatShadow.tile,
} as const;
const styles = StyleSheet.create({
  rows: { gap: 10 },
  row: { flexDirection: 'row', gap: 10 },
  grid: { ...card, minHeight: 124, minWidth: 0, gap: 8, paddingVertical: 14, paddingHorizontal: 6 },
  gridTitle: { textAlign: 'center', color: textColors.primary },
  gridMeta: { textAlign: 'center', color: textColors.tertiary },
  wide: { ...card, flexDirection: 'row', gap: 14, padding: 14 },
  words: { flex: 1, minWidth: 0, gap: 2 },
  title: { color: textColors.primary },
  meta: { color: textColors.secondary },
});
const gridStyle = pressDim(0.75, styles.grid);
const wideStyle = pressDim(0.75, styles.wide);
