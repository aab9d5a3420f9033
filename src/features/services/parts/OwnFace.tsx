import { StyleSheet } from 'react-native';

import { lettersApart } from '@/ui/people/lettersApart';
import { PhotoImage } from '@/ui/people/PhotoImage';
import { usePhotoFallback } from '@/ui/people/usePhotoFallback';
import { useAccountPhotoSources } from '@/ui/people/usePhotoSources';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';

import type { Face } from '../model/headerVM';

function usePhoto({ photoId: id, photoV: v, photoUrl }: Face) {
  const { src: photo, failed } = usePhotoFallback(useAccountPhotoSources({ id, v, photoUrl }));
  return { photo, failed };
}

/** The employee's photo or initials, in a box that centres and clips them. */
export function OwnFace({ vm, fontSize, color }: { vm: Face; fontSize: number; color: string }) {
  const { photo, failed } = usePhoto(vm);
  return (
    <>
      {/* a photo that the server has to send may take long: the initials wait under it */}
      {(!photo || photo.headers) && (
        <Text {...hidden()} fixed weight="bold" style={{ fontSize, lineHeight: 1.5 * fontSize, color }}>
          {lettersApart(vm.initials)}
        </Text>
      )}
      {photo && <PhotoImage src={photo} onError={failed} style={styles.photo} />}
    </>
  );
}

const styles = StyleSheet.create({ photo: { position: 'absolute', width: '100%', height: '100%' } });
