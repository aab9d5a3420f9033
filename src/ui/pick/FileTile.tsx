import { Pressable, StyleSheet, View } from 'react-native';

import { Photo } from '@/platform/photo/Photo';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

/** Picked just now, or sent before. */
type TileFile = { readonly kind: string; readonly file?: { readonly uri: string; readonly mime: string } };

/** A file of a form. Of one that was sent before, the phone has no picture to show. */
export function FileTile({ file, label }: { file: TileFile; label: string }) {
  const picture = file.kind === 'new' && file.file?.mime.startsWith('image/') ? file.file.uri : null;
  return (
    <View accessible accessibilityRole="image" accessibilityLabel={label} style={styles.tile}>
      {picture ? (
        <Photo uri={picture} style={styles.picture} />
      ) : (
        <LeaveIcon name="doc" size={28} color={tokens.textColors.secondary} />
      )}
      <View style={styles.badge}>
        <LeaveIcon name="check" size={12} color={tokens.textColors.onFill} strokeWidth={2.6} />
      </View>
    </View>
  );
}

interface AddProps {
  label: string;
  invalid: boolean;
  onPress: () => void;
}

/** The place of a file that is still to come. */
export function AddTile({ label, invalid, onPress }: AddProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={invalid ? missingTile : emptyTile}
    >
      <LeaveIcon name="plus" size={24} color={tokens.textColors.secondary} />
    </Pressable>
  );
}

export const TILE_SIZE = 84;
const tile = {
  width: TILE_SIZE,
  height: TILE_SIZE,
  borderRadius: 16,
  alignItems: 'center',
  justifyContent: 'center',
} as const;
const styles = StyleSheet.create({
  tile: { ...tile, backgroundColor: tokens.tone.stone.bg },
  picture: { width: TILE_SIZE, height: TILE_SIZE, borderRadius: 16 },
  badge: {
    position: 'absolute',
    bottom: 4,
    end: 4,
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tokens.status.success.ink,
  },
  empty: { ...tile, borderWidth: 1.5, borderStyle: 'dashed', borderColor: tokens.line.hair2 },
  missing: { ...tile, borderWidth: 1.5, borderStyle: 'dashed', borderColor: tokens.textColors.redInk },
});
const emptyTile = pressDim(0.7, styles.empty);
const missingTile = pressDim(0.7, styles.missing);
