import { useEffect, useEffectEvent, useState } from 'react';

import type { SendEnd } from '@/core/feature/onlineWrite';
import { usePathContext } from '@/core/feature/usePathRead';
import { useWrite } from '@/core/feature/useWrite';

import type { SocialBase } from '../kit/useSocialBase';
import { changed, type DraftMedia, without } from '../media/draftMedia';
import { uploadFailureText } from '../media/uploadTexts';
import { useUploads } from '../media/useUploads';
import { addStory } from './addStory';
import { collectionRefusal } from './collectionRefusal';

/** Finished uploads become stories one by one, in the order of picking. One that does not holds up those behind it. */
export function useStoryUploads({ ctx, source }: SocialBase, collectionId: string, brandId: string | null) {
  const [media, update] = useState<readonly DraftMedia[]>([]);
  const uploads = useUploads(brandId, update);
  const { gated } = usePathContext(source);
  const { send, notice } = useWrite({ refusal: (failure) => collectionRefusal(ctx, failure), isComposer: true });

  const held = media.find(({ state, url }) => state === 'failed' && url !== null);
  const { key, url, size = null } = (!held && media.find(({ state }) => state !== 'failed')) || {};
  const settle = useEffectEvent((item: string, end: SendEnd | null) => {
    if (end) update(end.kind === 'done' ? without(item) : changed(item, { state: 'failed' }));
  });
  useEffect(() => {
    if (!key || !url || gated) return;
    void send(addStory(source, collectionId, url, size)).then((end) => settle(key, end));
  }, [send, source, collectionId, key, url, size, gated]);

  return {
    media,
    uploads,
    error: uploads.failure ? uploadFailureText(ctx, uploads.failure) : held ? notice : null,
    retry: held ? () => update(changed(held.key, { state: 'done' })) : null,
  };
}
