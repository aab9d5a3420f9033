import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { mirrorChevron } from '@/core/format/direction';
import { RoundIcon } from '@/ui/button/RoundIcon';
import { type LoadUrl, usePhotoUrl } from '@/ui/files/usePhotoUrl';
import { ZoomableImage } from '@/ui/files/ZoomableImage';
import { ModalSafeArea } from '@/ui/page/ModalSafeArea';
import { FullWindow } from '@/ui/paper/FullWindow';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { LeavePhotosVM } from '../data/activityPhotos';

interface Props {
  vm: LeavePhotosVM;
  index: number;
  load: LoadUrl;
  onIndex: (index: number) => void;
  onClose: () => void;
}

/** The photos of an activity over the whole screen, one at a time. */
export function Viewer({ vm: { photos, viewer }, index, load, onIndex, onClose }: Props) {
  const { fileId = '', label = '' } = photos[index] ?? {};
  const url = usePhotoUrl(fileId, load);
  const [broken, setBroken] = useState<string | null>(null);
  return (
    <FullWindow label={label} onClose={onClose}>
      <View style={styles.screen}>
        {url && broken !== url ? (
          <ZoomableImage
            key={fileId}
            uri={url}
            label={label}
            closeLabel={viewer.close}
            onClose={onClose}
            onError={() => setBroken(url)}
          />
        ) : (
          <ModalSafeArea extra={16} style={styles.screen}>
            <RoundIcon icon="cross" accessibilityLabel={viewer.close} onPress={onClose} />
            <View style={styles.middle}>
              {url === undefined ? (
                <ActivityIndicator color={tokens.textColors.onFill} />
              ) : (
                <Text variant="body" style={styles.words}>
                  {viewer.unavailable}
                </Text>
              )}
            </View>
          </ModalSafeArea>
        )}
        <ModalSafeArea edges={['bottom']} extra={16} style={styles.pager}>
          {index > 0 && (
            <RoundIcon
              icon={mirrorChevron('chevronLeft', 'chevronRight')}
              accessibilityLabel={viewer.prev}
              onPress={() => onIndex(index - 1)}
            />
          )}
          <View style={styles.gap} />
          {index < photos.length - 1 && (
            <RoundIcon
              icon={mirrorChevron('chevronRight', 'chevronLeft')}
              accessibilityLabel={viewer.next}
              onPress={() => onIndex(index + 1)}
            />
          )}
        </ModalSafeArea>
      </View>
    </FullWindow>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000000' },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  words: { color: tokens.textColors.onFill, textAlign: 'center' },
  pager: { position: 'absolute', start: 16, end: 16, bottom: 0, flexDirection: 'row', pointerEvents: 'box-none' },
  gap: { flex: 1, pointerEvents: 'none' },
});
