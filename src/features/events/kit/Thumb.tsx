import { useState } from 'react';

import { useT } from '@/core/lang/useT';
import { fetchFileUrl } from '@/core/net/fetchFileUrl';
import { usePhotoUrl } from '@/ui/files/usePhotoUrl';
import { PhotoTile } from '@/ui/pick/PhotoTile';

interface Props {
  fileId: string | null;
  /** Of a photo on this phone, or a link that came with its record. */
  uri?: string | null;
  /** Its place among the photos, from 0. */
  at?: number;
  size?: number;
  onRemove?: () => void;
}

/** A photo of an event or a report. Without an address, or when that one has expired, it asks for a new one, once. */
export function Thumb({ fileId, uri, at = 0, ...tile }: Props) {
  const t = useT();
  const [failed, setFailed] = useState<string | null>(null);
  const given = uri === failed ? null : uri;
  const asked = usePhotoUrl(given ? '' : (fileId ?? ''), fetchFileUrl);
  const shown = given || asked;
  return (
    <PhotoTile
      {...tile}
      uri={shown}
      // one file is one picture in the cache, whatever its link is today
      cacheKey={fileId && /^https?:/i.test(shown ?? '') ? `file:${fileId}` : undefined}
      label={t('news.attachment_photo', { number: at + 1 })}
      onError={() => given && setFailed(given)}
    />
  );
}
