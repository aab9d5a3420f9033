import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { recordOf } from '@/core/feature/parse';
import { readNow } from '@/core/feature/readNow';

import { collectionRead, storiesPath } from '../data/apiPaths';
import type { SocialSource } from '../data/socialSource';
import { parseCollectionDetail } from './data/collection';

export const addStory = (source: SocialSource, collectionId: string, url: string): OnlineWrite => ({
  method: 'POST',
  path: storiesPath(collectionId),
  body: { image_url: url },
  repeat: {
    about: collectionId,
    key: 'client_uuid',
    async look(sent) {
      const { stories } = await readNow(source, collectionRead(collectionId), parseCollectionDetail);
      return stories.find(({ image_url: there }) => there === recordOf(sent)['image_url']) ?? null;
    },
  },
  via: source.write,
});
