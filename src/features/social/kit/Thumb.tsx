/*
 * Draws a framed picture of fixed size, or an icon where there is no address, with an optional
 * word in its corner. That corner word is exported by itself, and the media strip puts it on its
 * own tiles.
 */
import { StyleSheet, View } from 'react-native';

import { Photo } from '@/platform/photo/Photo';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { look } from './look';

interface Props {
  uri: string | null;
  /**
   * Also picks the icon when `uri` is missing: 'image' with a badge, 'note' without one.
   */
  badge?: string | null;
  /** For a story. */
  tall?: boolean;
  /**
   * The width, and the height too unless `tall`, which makes it 1.3 times as high: 64 gives 83.
   */
  size?: number;
}

export function Thumb({ uri, badge, tall = false, size = 64 }: Props) {
  return (
    <View {...hidden()} style={[styles.frame, { width: size, height: tall ? Math.round(size * 1.3) : size }]}>
      {uri ? (
        <Photo uri={uri} style={look.picture} />
      ) : (
        <LeaveIcon name={badge ? 'image' : 'note'} size={24} color={tokens.textColors.tertiary} />
      )}
      {badge ? <Badge text={badge} edge="bottom" /> : null}
    </View>
  );
}

/** A word in a corner of a picture. */
export function Badge({ text, edge }: { text: string; edge: 'top' | 'bottom' }) {
  // `edge` becomes the style key itself, so 'top' yields `top: 4`. The other side is set by
  // `start`, which follows the reading direction.
  return (
    <View style={[styles.badge, { [edge]: 4 }]}>
      <Text fixed variant="micro" weight="heavy" style={styles.ink}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: tokens.status.neutral.fill,
  },
  badge: {
    position: 'absolute',
    start: 4,
    height: 18,
    paddingHorizontal: 5,
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: 'rgba(23,24,27,0.72)',
  },
  ink: { color: tokens.textColors.onFill },
});
