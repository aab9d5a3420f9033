import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet } from 'react-native';

import { Photo } from '@/platform/photo/Photo';
import { type LoadUrl, usePhotoUrl } from '@/ui/files/usePhotoUrl';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { TILE_SIZE } from '@/ui/pick/FileTile';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  fileId: string;
  label: string;
  load: LoadUrl;
  onPress: () => void;
}

/** One photo that the server has, small. */
export function Thumb({ fileId, label, load, onPress }: Props) {
  const url = usePhotoUrl(fileId, load);
  const [broken, setBroken] = useState<string | null>(null);
  const isGone = url === null || (url !== undefined && broken === url);
  return (
    <Pressable accessibilityRole="imagebutton" accessibilityLabel={label} onPress={onPress} style={tile}>
      {url === undefined && <ActivityIndicator size="small" color={tokens.textColors.tertiary} />}
      {url && !isGone && <Photo uri={url} cacheKey={fileId} style={styles.photo} onError={() => setBroken(url)} />}
      {isGone && <LeaveIcon name="image" size={24} color={tokens.textColors.tertiary} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: {
    width: TILE_SIZE,
    height: TILE_SIZE,
    borderRadius: 14,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tokens.tone.stone.bg,
  },
  photo: { width: TILE_SIZE, height: TILE_SIZE },
});
const tile = pressDim(0.8, styles.tile);
