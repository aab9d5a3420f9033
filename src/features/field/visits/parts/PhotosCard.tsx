import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import { useSend } from '@/core/feature/useSend';
import { translate } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import { files } from '@/platform/files/files';
import { pickers } from '@/platform/pickers/pickers';
import { Press } from '@/ui/button/Press';

import { Err, Hint } from '../../kit/captions';
import { failureText, tell } from '../../kit/failureText';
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
import { uploadOne } from '../data/savePhoto';

async function takeOne(): Promise<string[]> {
  if (await pickers.allowCamera()) return (await pickers.takePhoto({ quality: 0.7 })).map(({ uri }) => uri);
  tell(translate('signPhoto.refused'));
  return [];
}

export function PhotosCard({ visitId, mayAdd }: { visitId: string; mayAdd: boolean }) {
  const [t, send, query] = [useT(), useSend(), useVisitPhotos(visitId)];
  const links = useSignedLinks(
    getSignedVisitPhotoUrls,
    (query.data ?? []).flatMap(({ storage_path: path }) => path || []),
  );
  const photos = (query.data ?? []).map((photo) => ({
    photo,
    url: photo.local_uri ?? links?.[photo.storage_path] ?? '',
  }));
  const [failures, setFailures] = useState<readonly unknown[]>([]);
  const [shown, setShown] = useState<number | null>(null);

  /** One after the other, and none is held up by the failure of another. */
  async function addAll([uri, ...rest]: readonly string[]): Promise<void> {
    if (!uri) return;
    await uploadOne(visitId, uri).catch((error: unknown) => setFailures((before) => [...before, error]));
    files.removeUri(uri);
    await addAll(rest);
  }
  function add(choose: () => Promise<string[]>): void {
    setFailures([]);
    send.run(async () => addAll(await choose())).catch((error: unknown) => setFailures([error]));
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
            {url !== '' && <Image aria-hidden source={{ uri: url }} style={StyleSheet.absoluteFill} />}
          </Press>
        ))}
      </View>
      <Hint text={photos.some(({ photo }) => photo.pending_sync) && t('visits.photos.waiting')} tone="amber" />
      <Err
        text={
          failures.length > 0 && `${t('visits.photos.failed', { n: failures.length })} ${failureText(t, failures[0])}`
        }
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
