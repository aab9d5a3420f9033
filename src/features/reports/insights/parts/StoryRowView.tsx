/*
 * Draws one ranked line of a story: the rank in a round badge, a title with an optional second
 * line, and an optional figure at the end.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';

import type { StoryRow } from '../model/story';
import { STORY } from './storyColors';

/**
 * `key` is left out because React keeps it for itself and does not pass it on as a prop. A tone is
 * used directly as a name in `STORY`, so each tone needs a colour there; null gives the normal
 * ink.
 */
export const StoryRowView = ({ rank, title, meta, value, tone }: Omit<StoryRow, 'key'>) => (
  <View style={styles.row}>
    <View style={styles.badge}>
      <Text fixed variant="caption" weight="bold" style={styles.ink}>
        {rank}
      </Text>
    </View>
    <View style={styles.words}>
      <Text variant="label" weight="bold" numberOfLines={2} style={styles.ink}>
        {title}
      </Text>
      {meta && (
        <Text variant="caption" weight="regular" numberOfLines={2} style={styles.meta}>
          {meta}
        </Text>
      )}
    </View>
    {value && (
      <Text narrow variant="figureSm" style={[styles.value, { color: tone ? STORY[tone] : STORY.ink }]}>
        {value}
      </Text>
    )}
  </View>
);

/**
 * `words` takes the free width, which puts the figures at the row's end, and digits of equal width
 * keep them steady from row to row.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 48,
    paddingVertical: 6,
    paddingHorizontal: 10,
    borderRadius: 14,
    backgroundColor: STORY.row,
  },
  badge: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: STORY.chip,
  },
  words: { flex: 1 },
  ink: { color: STORY.ink },
  meta: { color: STORY.ink3 },
  value: { fontVariant: ['tabular-nums'] },
});
