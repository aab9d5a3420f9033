/*
 * Draws a person as a row: a disc with the photo over it, a name above a quiet line, and at the
 * far side whatever the caller puts there.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { PersonPhotoLayer } from '@/ui/people/PersonPhotoLayer';
import type { PersonPhotoRef } from '@/ui/people/photoSources';
import { Disc } from '@/ui/read/cells/Disc';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  /** Without initials there is no disc. */
  initials?: string;
  /**
   * Lies over the disc, so it is drawn only where there are initials.
   */
  photo?: PersonPhotoRef | null;
  title: string;
  /**
   * Null or empty draws no text, and the pill then starts the lower line.
   */
  meta?: string | null;
  /** At the far side. */
  end?: ReactNode;
  /** Beside the quiet line, or under it where there is no room. */
  pill?: ReactNode;
}

/**
 * Shared by disc and photo, so that the one covers the other.
 */
const SIZE = 38;

/** A person over a quiet line. */
export const PersonLine = ({ initials, photo = null, title, meta, end, pill }: Props) => (
  <View style={styles.row}>
    {initials ? (
      <View>
        <Disc text={initials} size={SIZE} fill={tokens.tone.stone.bg} ink={tokens.textColors.stoneInk} />
        <PersonPhotoLayer person={photo} size={SIZE} />
      </View>
    ) : null}
    <View style={styles.text}>
      <Text variant="body" weight="semibold" numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      <View style={styles.below}>
        {meta ? (
          <Text variant="caption" numberOfLines={3} style={styles.meta}>
            {meta}
          </Text>
        ) : null}
        {pill}
      </View>
    </View>
    {end}
  </View>
);

/**
 * The text column takes the free width, which pushes `end` to the far side. `meta` may shrink and
 * `below` may wrap, so a long line gives way before the pill is pushed out.
 */
const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10 },
  text: { flex: 1, gap: 2 },
  title: { color: tokens.textColors.primary },
  below: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 4 },
  meta: { flexShrink: 1, color: tokens.textColors.tertiary },
});
