import { useEffect, useEffectEvent, useState } from 'react';

import { usePathContext } from '@/core/feature/usePathRead';

import type { SocialWriteResult } from '../data/writeResult';
import type { SocialBase } from '../kit/useSocialBase';
import { changed, type DraftMedia, without } from '../media/draftMedia';
import { uploadFailureText } from '../media/uploadTexts';
import { useUploads } from '../media/useUploads';
import { addStory } from './addStory';
import { collectionFailureText } from './collectionFailureText';

/** Finished uploads become stories one by one, in the order of picking, whichever of them was up first. */
export function useStoryUploads({ ctx, source }: SocialBase, collectionId: string, brandId: string | null) {
  const [media, update] = useState<readonly DraftMedia[]>([]);
  const [refusal, setRefusal] = useState<string | null>(null);
  const uploads = useUploads(brandId, update);
  const { gated } = usePathContext(source);

  const settle = useEffectEvent((key: string, result: SocialWriteResult<unknown>) => {
    update(result.kind === 'done' ? without(key) : changed(key, { state: 'failed' }));
    if (result.kind !== 'done') setRefusal(collectionFailureText(ctx, result));
  });
  const { key, url } = media.find(({ state }) => state !== 'failed') ?? {};
  useEffect(() => {
    if (!key || !url || gated) return;
    void addStory(source, collectionId, { client_uuid: key, image_url: url }).then((result) => settle(key, result));
  }, [source, collectionId, key, url, gated]);

  const hasFailed = media.some(({ state }) => state === 'failed');
  return {
    media,
    uploads,
    error: uploads.failure ? uploadFailureText(ctx, uploads.failure) : hasFailed ? refusal : null,
  };
}
