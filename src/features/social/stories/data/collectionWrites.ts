import { isMadeSince, type OnlineWrite, says } from '@/core/feature/onlineWrite';
import { readNow } from '@/core/feature/readNow';

import { collectionRead, COLLECTIONS_PATH, collectionsRead, runNowPath, storyPath } from '../../data/apiPaths';
import { plainWrite } from '../../data/plainWrite';
import type { SocialSource } from '../../data/socialSource';
import { parseCollectionDetail, parseCollections } from './collection';

export const collectionWrites = {
  create: (source: SocialSource, body: { readonly brand_id: string | null }): OnlineWrite => ({
    method: 'POST',
    path: COLLECTIONS_PATH,
    body,
    repeat: {
      key: 'client_uuid',
      // none tells when it was made
      async look(sent) {
        const all = await readNow(source, collectionsRead(body.brand_id), parseCollections);
        const collection = all.find((each) => says(each, sent));
        return collection ? { collection } : null;
      },
    },
    via: source.write,
  }),
  edit: (source: SocialSource, id: string, patch: object) => plainWrite(source, 'PATCH', collectionRead(id), patch),
  setActive: (source: SocialSource, id: string, isActive: boolean) =>
    plainWrite(source, 'PATCH', collectionRead(id), { is_active: isActive }),
  remove: (source: SocialSource, id: string) => plainWrite(source, 'DELETE', collectionRead(id)),
  runNow: (source: SocialSource, id: string): OnlineWrite => ({
    ...plainWrite(source, 'POST', runNowPath(id)),
    repeat: {
      async look(_, since) {
        const { runs } = await readNow(source, collectionRead(id), parseCollectionDetail);
        return runs.find(({ ran_at: at }) => isMadeSince(at, since)) ?? null;
      },
    },
  }),
  removeStory: (source: SocialSource, id: string, story: string) => plainWrite(source, 'DELETE', storyPath(id, story)),
};
