/*
 * Small shared parts for the cells of these lists: the avatar, the chip for a score and the two
 * lines of text in a row. They hold no state and take their colours from the tokens, so a change
 * here shows in every cell that uses them.
 */
import { StyleSheet } from 'react-native';

import { lettersApart } from '@/ui/people/lettersApart';
import { Disc } from '@/ui/read/cells/Disc';
import { TextPill } from '@/ui/status/TextPill';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';
import type { Tint } from '@/ui/theme/tones';

import type { ScoreTone } from '../../kit/words';
import type { Score } from '../model/teamItem';

const { textColors, status, surfaces } = tokens;

/**
 * The size is 40 unless given; the head of a person asks for 56.
 */
export const Avatar = ({ initials, size = 40 }: { initials: string; size?: number }) => (
  <Disc text={lettersApart(initials)} size={size} fill={surfaces.trust} ink={textColors.onFill} />
);

/**
 * Typed as a full record, so a tone added to ScoreTone fails to compile until it has a tint here.
 */
const SCORE: Readonly<Record<ScoreTone, Tint>> = { good: status.success, mid: status.warning, low: status.danger };

/**
 * The tint is spread into the pill, so its fields have to match the props of TextPill.
 */
export const ScoreChip = ({ score: { text, tone } }: { score: Score }) => <TextPill text={text} {...SCORE[tone]} />;

/**
 * Cut after two lines unless told otherwise.
 */
export const Title = ({ text, lines = 2 }: { text: string; lines?: number }) => (
  <Text variant="label" weight="semibold" numberOfLines={lines} style={styles.title}>
    {text}
  </Text>
);

/** The line under a title. Without a text it takes no room. */
export const Meta = ({ text, lines = 2 }: { text: string | null; lines?: number }) =>
  text ? (
    <Text variant="caption" numberOfLines={lines} style={styles.meta}>
      {text}
    </Text>
  ) : null;

const styles = StyleSheet.create({
  title: { color: textColors.primary },
  meta: { flexShrink: 1, color: textColors.secondary },
});
