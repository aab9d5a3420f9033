import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { recordOf } from '@/core/feature/parse';
import { readNow } from '@/core/feature/readNow';
import { demandList } from '@/core/feature/repeat';

import { collectionRead, COLLECTIONS_PATH, runNowPath, storyPath } from '../../data/apiPaths';
import { plainWrite } from '../../data/plainWrite';
import type { SocialSource } from '../../data/socialSource';

export const collectionWrites = {
  create: (
    source: SocialSource,
    { brand_id: brand, ...settings }: { readonly brand_id: string | null },
  ): OnlineWrite => ({
    method: 'POST',
    path: COLLECTIONS_PATH,
    body: { brand_id: brand, ...settings },
    repeat: {
      about: brand ?? '',
      key: 'client_uuid',
      says: settings,
      async read(answer) {
        const { id } = recordOf(recordOf(answer)['collection']);
        return recordOf(await readNow(source, collectionRead(String(id)), recordOf))['collection'];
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
