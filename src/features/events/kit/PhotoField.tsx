import { useState } from 'react';
import { View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { cryptoUuid } from '@/core/storage/randomValues';
import { FormField } from '@/ui/form/FormField';
import { realAttachPorts } from '@/ui/pick/attachPorts';
import { AddTile } from '@/ui/pick/FileTile';
import { type PhotoSourceKey, PhotoSourceSheet } from '@/ui/pick/PhotoSourceSheet';
import { photoTiles } from '@/ui/pick/PhotoTile';

import { type PhotoDraft, PHOTOS_MAX, pickPhoto } from './photos';
import { Thumb } from './Thumb';

const PICK_ERRORS = {
  cancelled: null,
  file_size: 'events.error_photo_size',
  file_type: 'events.error_photo_type',
} as const;

interface Props {
  ctx: ViewContext;
  photos: readonly PhotoDraft[];
  error: string | null;
  /** One is on its way in or they are being uploaded: they stay as they are. */
  busy: boolean;
  onChange: (photos: readonly PhotoDraft[]) => void;
}

export function PhotoField({ ctx, photos, error, busy, onChange }: Props) {
  const { t } = ctx;
  const [isAsking, setAsking] = useState(false);
  const [pickError, setPickError] = useState<TextKey | null>(null);

  async function add(source: PhotoSourceKey): Promise<void> {
    const picked = await pickPhoto(source, realAttachPorts, cryptoUuid);
    setPickError(picked.ok ? null : PICK_ERRORS[picked.error]);
    if (picked.ok) onChange([...photos, picked.photo].slice(0, PHOTOS_MAX));
  }

  return (
    <FormField label={t('events.photos')} optional={t('common.optional')} error={pickError ? t(pickError) : error}>
      <View style={photoTiles}>
        {photos.map(({ key, fileId, uri }, at) => (
          <Thumb
            key={key}
            fileId={fileId}
            uri={uri}
            at={at}
            onRemove={busy ? undefined : () => onChange(photos.filter((photo) => photo.key !== key))}
          />
        ))}
        {photos.length < PHOTOS_MAX && (
          <AddTile label={t('services.add_photos')} invalid={false} onPress={() => setAsking(!busy)} />
        )}
      </View>
      <PhotoSourceSheet ctx={ctx} visible={isAsking} onClose={() => setAsking(false)} onPicked={add} />
    </FormField>
  );
}
