import { useState } from 'react';
import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import { photoTiles, PhotoTile } from '@/ui/pick/PhotoTile';

import { Eyebrow } from '../../kit/Eyebrow';
import { PhotoViewer } from '../../kit/PhotoViewer';
import { useSignedLinks } from '../../kit/useSignedLinks';
import { getSignedPhotoUrls } from '../data/bonusReads';

/** The photos of one step. */
export function StoredPhotos({ title, paths }: { title: string; paths: readonly string[] }) {
  const t = useT();
  const links = useSignedLinks(getSignedPhotoUrls, paths);
  const [shown, setShown] = useState<number | null>(null);
  if (paths.length === 0) return null;
  return (
    <View style={{ gap: 6 }}>
      <Eyebrow>{title}</Eyebrow>
      <View style={photoTiles}>
        {paths.map((path, at) => (
          <Press key={path} accessibilityLabel={t('bonusApp.photo', { n: at + 1 })} onPress={() => setShown(at)}>
            <PhotoTile uri={links?.[path]} label={t('bonusApp.photo', { n: at + 1 })} />
          </Press>
        ))}
      </View>
      {shown !== null && (
        <PhotoViewer
          photos={paths.map((path) => ({ url: links?.[path] ?? '' }))}
          first={shown}
          onClose={() => setShown(null)}
        />
      )}
    </View>
  );
}
