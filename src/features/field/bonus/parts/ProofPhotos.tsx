import type { Dispatch, SetStateAction } from 'react';
import { View } from 'react-native';

import { useSend } from '@/core/feature/useSend';
import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';
import { photoTiles, PhotoTile } from '@/ui/pick/PhotoTile';

import { ClinicPhotoCard } from '../../kit/ClinicPhotoCard';
import { FilterChip } from '../../kit/FilterChip';
import { pickFromLibrary } from '../../kit/pickFromLibrary';
import type { SignShot } from '../../kit/signShot';
import { type ProofPhoto, removePhotos } from '../data/uploadProofs';

interface Props {
  title: string;
  photos: readonly ProofPhoto[];
  setPhotos: Dispatch<SetStateAction<readonly ProofPhoto[]>>;
}

/** Photos from the camera and from the library, in the order in which they came. */
export function ProofPhotos({ title, photos, setPhotos }: Props) {
  const [t, picking] = [useT(), useSend()];
  function capturePhoto({ uri, takenAt, lat, lng }: SignShot): void {
    haptics.play('medium');
    setPhotos((before) => [...before, { uri, takenAt, lat, lng }]);
  }
  async function choose(): Promise<void> {
    const uris = (await picking.run(pickFromLibrary)) ?? [];
    setPhotos((before) => [...before, ...uris.map((uri) => ({ uri }))]);
  }
  function remove(photo: ProofPhoto): void {
    removePhotos([photo]);
    setPhotos((before) => before.filter((each) => each !== photo));
  }
  return (
    <>
      <ClinicPhotoCard title={title} hint={t('bonusApp.photosHint')} uri={null} onShot={capturePhoto} />
      <FilterChip role="button" icon="image-outline" label={t('bonusApp.fromLibrary')} onPress={() => void choose()} />
      {photos.length > 0 && (
        <View style={photoTiles}>
          {photos.map((photo, at) => (
            <PhotoTile
              key={photo.uri}
              uri={photo.uri}
              label={t('bonusApp.photo', { n: at + 1 })}
              onRemove={() => remove(photo)}
            />
          ))}
        </View>
      )}
    </>
  );
}
