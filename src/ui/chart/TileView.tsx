import { StyleSheet, View } from 'react-native';

import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { CHANGE_INK, TILE_TONES, type TileToneName } from './chartColors';
import { GradientBadge } from './GradientBadge';
import { fitSize } from './labelRoom';
import { useCellWidth } from './useWidth';

export interface FigureTile {
  readonly key: 'pieces' | 'returns' | 'provinces' | 'cover';
  readonly tone: TileToneName;
  readonly label: string;
  readonly figure: string;
  /** A unit, or what the figure is out of. */
  readonly small: string | null;
  readonly note: string | null;
  readonly noteTone: 'up' | 'down' | null;
}

export const TILE_GAP = 10;
const PADDING = 14;
const ICON = { pieces: 'box', returns: 'undo', provinces: 'pin', cover: 'grid' } as const;

export function TileView({ t }: { t: FigureTile }) {
  const { label, figure, small, note, noteTone } = t;
  const room = useCellWidth(2, TILE_GAP) - 2 * PADDING;
  return (
    <View
      accessible
      accessibilityLabel={joinA11y(label, figure, small, note)}
      style={[styles.tile, { backgroundColor: TILE_TONES[t.tone].bg }]}
    >
      <View style={styles.head}>
        <GradientBadge size={32} radius={11} icon={ICON[t.key]} iconSize={18} tone={t.tone} />
        <Text variant="caption" numberOfLines={2} style={styles.label}>
          {label}
        </Text>
      </View>
      <View style={styles.figure}>
        <Figure size={fitSize(figure, room, 24)} color={textColors.primary}>
          {figure}
        </Figure>
        {small ? (
          <Text variant="caption" style={styles.small}>
            {small}
          </Text>
        ) : null}
      </View>
      {note ? (
        <Text
          variant="caption"
          weight={noteTone ? 'bold' : 'regular'}
          numberOfLines={2}
          style={{ color: noteTone ? CHANGE_INK[noteTone] : textColors.secondary }}
        >
          {note}
        </Text>
      ) : null}
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  tile: { flexGrow: 1, minHeight: 112, gap: 6, padding: PADDING, borderRadius: 22 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 9 },
  label: { flex: 1, color: textColors.primary },
  figure: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 6 },
  small: { flexShrink: 1, color: textColors.secondary },
});
