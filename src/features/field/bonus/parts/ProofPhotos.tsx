import { useState } from 'react';
import { View } from 'react-native';

import { useSend } from '@/core/feature/useSend';
import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';
import { StillWhileSending } from '@/ui/form/StillWhileSending';
import { photoTiles, PhotoTile } from '@/ui/pick/PhotoTile';

import { ClinicPhotoCard } from '../../kit/ClinicPhotoCard';
import { FilterChip } from '../../kit/FilterChip';
import { look } from '../../kit/look';
import { pickFromLibrary } from '../../kit/pickFromLibrary';
import type { SignShot } from '../../kit/signShot';
import { type ProofPhoto, removePhotos } from '../data/uploadProofs';

/** The photos of a page. While `isTaking` another is on its way to them, and sending has to wait for it. */
export function useProofs() {
  const [photos, setPhotos] = useState<readonly ProofPhoto[]>([]);
  const [isLocating, setLocating] = useState(false);
  const picking = useSend();
  return { photos, setPhotos, setLocating, picking, isTaking: isLocating || picking.busy };
}
export type Proofs = ReturnType<typeof useProofs>;

/** Photos from the camera and from the library, in the order in which they came. */
export function ProofPhotos({ title, proofs }: { title: string; proofs: Proofs }) {
  const t = useT();
  const { photos, setPhotos, setLocating, picking } = proofs;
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
    <StillWhileSending style={look.stack}>
      <ClinicPhotoCard
        title={title}
        hint={t('bonusApp.photosHint')}
        uri={null}
        onShot={capturePhoto}
        onBusy={setLocating}
      />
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
    </StillWhileSending>
  );
}
