import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isolateNumber } from '@/core/format/bidi';
import { mirrorChevron } from '@/core/format/direction';
import { useT } from '@/core/lang/useT';
import { Photo } from '@/platform/photo/Photo';
import { Press, type PressProps } from '@/ui/button/Press';
import type { GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { FullWindow } from '@/ui/paper/FullWindow';
import { Text } from '@/ui/text/Text';

import { look } from './look';

interface Props {
  /** Their addresses are signed: they load without the token. */
  photos: readonly { readonly url: string; readonly caption?: string }[];
  first: number;
  onClose: () => void;
}

export function PhotoViewer({ photos, first, onClose }: Props) {
  const t = useT();
  const { top, bottom } = useSafeAreaInsets();
  const [index, setIndex] = useState(first);
  const [broken, setBroken] = useState<string | null>(null);
  const photo = photos[index];
  return (
    <FullWindow label={t('clients.detail.photo')} onClose={onClose}>
      <View style={[styles.screen, { paddingTop: top + 10, paddingBottom: bottom + 16 }]}>
        <View style={styles.bar}>
          <Text variant="body" style={look.white}>
            {isolateNumber(`${index + 1} / ${photos.length}`)}
          </Text>
          <Button icon="close" accessibilityLabel={t('clients.detail.close')} onPress={onClose} />
        </View>
        <View style={styles.stage}>
          {photo && photo.url !== broken ? (
            <Photo
              key={photo.url}
              uri={photo.url}
              fit="contain"
              style={styles.photo}
              onError={() => setBroken(photo.url)}
            />
          ) : (
            <Text variant="body" style={look.white}>
              {t('clients.detail.photoMissing')}
            </Text>
          )}
        </View>
        {photo?.caption ? (
          <Text variant="body" style={[look.white, styles.caption]}>
            {photo.caption}
          </Text>
        ) : null}
        {photos.length > 1 && (
          <View style={styles.bar}>
            <Button
              icon={mirrorChevron('chevron-back', 'chevron-forward')}
              accessibilityLabel={t('clients.detail.photoBefore')}
              disabled={index <= 0}
              onPress={() => setIndex(index - 1)}
            />
            <Button
              icon={mirrorChevron('chevron-forward', 'chevron-back')}
              accessibilityLabel={t('clients.detail.photoAfter')}
              disabled={index >= photos.length - 1}
              onPress={() => setIndex(index + 1)}
            />
          </View>
        )}
      </View>
    </FullWindow>
  );
}

const Button = ({ icon, ...press }: PressProps & { icon: GlassIconName }) => (
  <Press {...press} dim={0.6} style={[styles.button, press.disabled && styles.off]}>
    <GlassIcon name={icon} size={26} color="#FFFFFF" />
  </Press>
);

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000000' },
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: 16 },
  stage: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  photo: { width: '100%', height: '100%' },
  caption: { padding: 16, textAlign: 'center' },
  button: { alignItems: 'center', justifyContent: 'center', width: 44, height: 44 },
  off: { opacity: 0.3 },
});
