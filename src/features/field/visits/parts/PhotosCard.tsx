import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useSend } from '@/core/feature/useSend';
import { useT } from '@/core/lang/useT';
import { files } from '@/platform/files/files';
import { Photo } from '@/platform/photo/Photo';
import { pickers } from '@/platform/pickers/pickers';
import { Press } from '@/ui/button/Press';
import { allowCamera } from '@/ui/pick/allowCamera';

import { Err, Hint } from '../../kit/captions';
import { failedLine } from '../../kit/failureText';
import { FileCard } from '../../kit/FileCard';
import { FilterChip } from '../../kit/FilterChip';
import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { Waiting } from '../../kit/Notice';
import { PhotoViewer } from '../../kit/PhotoViewer';
import { pickFromLibrary } from '../../kit/pickFromLibrary';
import { QueryNotice } from '../../kit/QueryNotice';
import { useSignedLinks } from '../../kit/useSignedLinks';
import { getSignedVisitPhotoUrls, useVisitPhotos } from '../../workday/visitReads';
import { stampAndKeep } from '../data/stampAndKeep';

const takeOne = async (): Promise<string[]> =>
  (await allowCamera()) ? (await pickers.takePhoto({ quality: 0.7 })).map(({ uri }) => uri) : [];

export function PhotosCard({ visitId, mayAdd }: { visitId: string; mayAdd: boolean }) {
  const t = useT();
  const send = useSend();
  const query = useVisitPhotos(visitId);
  const links = useSignedLinks(
    getSignedVisitPhotoUrls,
    (query.data ?? []).flatMap(({ storage_path: path }) => path || []),
  );
  const photos = (query.data ?? []).map((photo) => ({
    photo,
    url: photo.local_uri ?? links?.[photo.storage_path] ?? '',
  }));
  const refused = photos.filter(({ photo }) => photo.is_refused).length;
  const [failure, setFailure] = useState<unknown>(null);
  const [shown, setShown] = useState<number | null>(null);

  async function addAll(choose: () => Promise<string[]>): Promise<void> {
    for (const uri of await choose()) {
      await stampAndKeep(visitId, uri).then(() => files.removeUri(uri), setFailure);
    }
  }
  function add(choose: () => Promise<string[]>): void {
    setFailure(null);
    void send.run(() => addAll(choose)).catch(setFailure);
  }
  return (
    <FileCard icon="image-outline" title={t('visits.photos.title')}>
      <QueryNotice query={query} />
      <Hint text={query.data?.length === 0 && t('visits.photos.none')} />
      <View style={look.wrap}>
        {photos.map(({ photo, url }, at) => (
          <Press
            key={photo.id}
            accessibilityLabel={t('visits.photos.open', { n: at + 1 })}
            onPress={() => setShown(at)}
            style={styles.tile}
          >
            {url !== '' && <Photo uri={url} style={StyleSheet.absoluteFill} />}
          </Press>
        ))}
      </View>
      <Hint text={photos.some(({ photo }) => photo.pending_sync) && t('visits.photos.waiting')} tone="amber" />
      <Err
        text={failedLine(t, 'visit.photoFailed', failure) ?? (refused > 0 && t('visits.photos.failed', { n: refused }))}
      />
      {send.busy && <Waiting />}
      {mayAdd && !send.busy && (
        <View style={look.wrap}>
          <FilterChip
            role="button"
            icon="camera-outline"
            label={t('visits.photos.take')}
            onPress={() => add(takeOne)}
          />
          <FilterChip
            role="button"
            icon="image-outline"
            label={t('visits.photos.choose')}
            onPress={() => add(pickFromLibrary)}
          />
        </View>
      )}
      {shown !== null && <PhotoViewer photos={photos} first={shown} onClose={() => setShown(null)} />}
    </FileCard>
  );
}

const styles = StyleSheet.create({
  tile: { width: 72, height: 96, overflow: 'hidden', borderRadius: 12, backgroundColor: TONES.gray.bg },
});
