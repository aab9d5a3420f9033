import { useEffect, useRef, useState } from 'react';

import type { PickedMedia } from '../data/mediaPorts';
import type { SocialBase } from '../kit/useSocialBase';
import { changed, type UpdateMedia } from '../media/draftMedia';
import { preparePhoto } from '../media/preparePhoto';
import { useSocialMedia, useSocialUpload } from '../media/socialPorts';
import { uploadMedia } from '../media/uploadMedia';
import { uploadFailureText } from '../media/uploadTexts';

const COVER_WIDTH = 1080;

/** A video's cover: one of its frames, or a photo. It is not in the queue, so it stops its upload itself. */
export function useCover({ ctx, source }: SocialBase, brandId: string | null, update: UpdateMedia) {
  const media = useSocialMedia();
  const upload = useSocialUpload();
  const [error, setError] = useState<string | null>(null);
  const latest = useRef<AbortController | null>(null);
  useEffect(() => () => latest.current?.abort(), []);

  async function send(brand: string, file: PickedMedia, signal: AbortSignal) {
    const prepared = await preparePhoto(file, media);
    if (prepared.kind !== 'ok') return prepared;
    const outcome = await uploadMedia(source, upload, brand, prepared.file, { signal });
    if (prepared.converted) media.discard(prepared.file.uri);
    return outcome;
  }

  async function uploadCover(
    key: string,
    getting: Promise<PickedMedia | null | undefined>,
    isAppMade: boolean,
  ): Promise<void> {
    if (!brandId) return;
    latest.current?.abort();
    const own = new AbortController();
    latest.current = own;
    setError(null);
    update(changed(key, { coverBusy: true }));
    const file = await getting.catch(() => null);
    const outcome = file && (await send(brandId, file, own.signal));
    if (file && isAppMade) media.discard(file.uri);
    if (own.signal.aborted) return;
    const url = outcome?.kind === 'done' && outcome.type === 'image' ? outcome.url : null;
    update(changed(key, { coverBusy: false, ...(url && { thumbnailUrl: url }) }));
    if (outcome && outcome.kind !== 'done') setError(uploadFailureText(ctx, outcome));
    else if (!url && (outcome || isAppMade)) setError(ctx.t('social.cover_failed'));
  }

  return {
    error,
    onFrame: (key: string, video: string, seconds: number) =>
      void uploadCover(key, media.frame(video, seconds, COVER_WIDTH), true),
    onPhoto: (key: string) =>
      void uploadCover(
        key,
        media.pick('image', 1).then(([photo]) => photo),
        false,
      ),
  };
}
