import { type OnlineWrite, says } from '@/core/feature/onlineWrite';
import { recordOf } from '@/core/feature/parse';
import { readNow } from '@/core/feature/readNow';
import { demandList } from '@/core/feature/repeat';

import { collectionRead, COLLECTIONS_PATH, collectionsRead, runNowPath, storyPath } from '../../data/apiPaths';
import { plainWrite } from '../../data/plainWrite';
import type { SocialSource } from '../../data/socialSource';
import { parseCollections } from './collection';

export const collectionWrites = {
  create: (source: SocialSource, body: { readonly brand_id: string | null }): OnlineWrite => ({
    method: 'POST',
    path: COLLECTIONS_PATH,
    body,
    repeat: {
      about: body.brand_id ?? '',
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
      about: id,
      says: {},
      list: async () => demandList(await readNow(source, collectionRead(id), recordOf), 'runs'),
      time: 'ran_at',
      by: 'any',
    },
  }),
  removeStory: (source: SocialSource, id: string, story: string) => plainWrite(source, 'DELETE', storyPath(id, story)),
};
