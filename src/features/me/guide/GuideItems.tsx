import { Pressable, StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PulseCard } from '@/ui/list/PulseCard';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { GuideItem } from './guideVM';
import { Meta } from './Meta';
import { Poster } from './Poster';

interface Props {
  item: GuideItem;
  onOpen: (path: string) => void;
  watchedLabel: string;
}

const labelOf = ({ title, duration, watched }: GuideItem, watchedLabel: string) =>
  joinA11y(title, duration, watched && watchedLabel);
const numberOf = ({ n }: GuideItem) => String(n).padStart(2, '0');
const { primary, tertiary } = tokens.textColors;

/** The video to begin with, on a card of its own. */
export function FeatureCard({ item, onOpen, watchedLabel }: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={joinA11y(numberOf(item), labelOf(item, watchedLabel))}
      onPress={() => onOpen(item.path)}
      style={dimCard}
    >
      <PulseCard style={styles.card}>
        <Poster item={item} width={92} />
        <View style={styles.words}>
          <Text variant="caption" weight="semibold" style={{ color: tokens.brand.red }}>
            {numberOf(item)}
          </Text>
          <Text variant="heading" weight="bold" style={{ color: primary, marginTop: 2 }}>
            {item.title}
          </Text>
          <Meta item={item} watchedLabel={watchedLabel} />
        </View>
      </PulseCard>
    </Pressable>
  );
}

export function ItemRow({ item, onOpen, watchedLabel }: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={labelOf(item, watchedLabel)}
      onPress={() => onOpen(item.path)}
      style={dimRow}
    >
      <Poster item={item} width={52} />
      <View style={styles.words}>
        <Text variant="body" weight="semibold" style={{ color: primary }}>
          {item.title}
        </Text>
        <Meta item={item} watchedLabel={watchedLabel} />
      </View>
      <LeaveIcon name="play" size={22} color={item.watched ? tertiary : tokens.brand.red} />
    </Pressable>
  );
}

const row = { flexDirection: 'row', alignItems: 'center' } as const;
const styles = StyleSheet.create({
  card: { ...row, gap: 16, padding: 14 },
  row: { ...row, gap: 14, paddingVertical: 12, paddingHorizontal: 14 },
  words: { flex: 1 },
});
const dimCard = pressDim(0.85, null);
const dimRow = pressDim(0.7, styles.row);
