/*
 * Lays out one person as a row: place, avatar, name with its smaller lines, and the score in the
 * colour of its band. The row is a single accessibility element whose label is built from the
 * props. `children` are not part of that label, so words placed there have to reach a screen
 * reader through another prop.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { type AvatarTone, TodayAvatar } from '@/ui/people/TodayAvatar';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { KpiBand } from '../../monthKpi';
import { BAND } from '../band';

interface Props {
  /**
   * Null removes the number from both the row and the spoken label.
   */
  position: number | null;
  initials: string;
  /**
   * Without it the avatar is 'stone', the tone that `RankRow` gives to everybody but the viewer.
   */
  avatar?: AvatarTone;
  name: string;
  meta: string | null;
  /** What the score is made of. */
  parts?: string | null;
  /** Empty for somebody who is not scored. */
  score: string;
  /**
   * Colours the score and nothing else, so it has no effect while `score` is empty.
   */
  tone: KpiBand;
  /** Set off from the others. */
  raised?: boolean;
  /** Below the words. */
  children?: ReactNode;
}

/** Somebody's place and score, read as a whole. */
export const ScoredPerson = ({ position, name, meta, parts, score, tone, children, ...look }: Props) => (
  <View
    accessible
    accessibilityLabel={joinA11y(position === null ? null : String(position), name, meta, parts, score)}
    style={[styles.row, look.raised && styles.raised]}
  >
    {position !== null && (
      <Text fixed variant="label" weight="bold" style={styles.position}>
        {position}
      </Text>
    )}
    <TodayAvatar initials={look.initials} tone={look.avatar ?? 'stone'} size={34} ring={0} dot={false} />
    <View style={styles.words}>
      <Text variant="body" weight="semibold" numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      {meta ? (
        <Text variant="meta" numberOfLines={1} style={styles.quiet}>
          {meta}
        </Text>
      ) : null}
      {parts ? (
        <Text variant="caption" numberOfLines={2} style={styles.quiet}>
          {parts}
        </Text>
      ) : null}
      {children}
    </View>
    {score ? (
      <Text variant="bodyLarge" weight="heavy" style={[styles.score, { color: BAND[tone].ink }]}>
        {score}
      </Text>
    ) : null}
  </View>
);

const { surfaces, textColors } = tokens;
/**
 * In `raised` the margin of -8 and the padding of 8 cancel out: the background grows wider while
 * the words stay in line with the other rows. `tabular-nums` gives digits one width, so scores
 * align from row to row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 8 },
  raised: { marginHorizontal: -8, paddingHorizontal: 8, borderRadius: 12, backgroundColor: surfaces.sunken },
  position: { width: 20, textAlign: 'center', color: textColors.secondary },
  words: { flex: 1, minWidth: 0 },
  name: { color: textColors.primary },
  quiet: { color: textColors.secondary },
  score: { fontVariant: ['tabular-nums'] },
});
