import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Photo } from '@/platform/photo/Photo';

import { Press } from '../button/Press';
import { LeaveIcon } from '../icon/LeaveIcon';
import { joinA11y } from '../text/joinA11y';
import { tokens } from '../theme/tokens';
import { TILE_SIZE } from './FileTile';

interface Props {
  /** Without one the square stays empty. */
  uri: string | null | undefined;
  cacheKey?: string;
  label: string;
  size?: number;
  onError?: () => void;
  onRemove?: () => void;
}

/** A photo as a small square. In a form it has a button that takes it out. */
export function PhotoTile({ uri, label, size = TILE_SIZE, onRemove, ...photo }: Props) {
  const t = useT();
  const square = { width: size, height: size, borderRadius: size > 60 ? 14 : 10 };
  return (
    <View>
      <View accessible accessibilityRole="image" accessibilityLabel={label} style={[styles.ground, square]}>
        {uri ? <Photo {...photo} uri={uri} style={square} /> : null}
      </View>
      {onRemove && (
        <Press
          accessibilityLabel={joinA11y(t('services.remove'), label)}
          hitSlop={8}
          onPress={onRemove}
          style={styles.badge}
        >
          <LeaveIcon name="cross" size={14} strokeWidth={2.6} color={tokens.textColors.onFill} />
        </Press>
      )}
    </View>
  );
}

/** For the row that they stand in. */
export const photoTiles = { flexDirection: 'row', flexWrap: 'wrap', gap: 10 } as const;

const styles = StyleSheet.create({
  ground: { overflow: 'hidden', backgroundColor: tokens.tone.stone.bg },
  badge: {
    position: 'absolute',
    top: 4,
    end: 4,
    width: 26,
    height: 26,
    borderRadius: 13,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(23,24,27,0.7)',
  },
});
