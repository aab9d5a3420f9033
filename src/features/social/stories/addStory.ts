import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { recordOf } from '@/core/feature/parse';
import { readNow } from '@/core/feature/readNow';
import { demandList } from '@/core/feature/repeat';

import { collectionRead, storiesPath } from '../data/apiPaths';
import type { SocialSource } from '../data/socialSource';

/** `size` tells one picture from another: each upload has a new address. */
export const addStory = (
  source: SocialSource,
  collectionId: string,
  url: string,
  size: number | null,
): OnlineWrite => ({
  method: 'POST',
  path: storiesPath(collectionId),
  body: { image_url: url },
  repeat: {
    about: collectionId,
    many: true,
    key: 'client_uuid',
    says: { image: size },
    async read(answer) {
      const { id } = recordOf(recordOf(answer)['story']);
      const stories = demandList(await readNow(source, collectionRead(collectionId), recordOf), 'stories');
      const story = stories.find((each) => each['id'] === id);
      // under another address it may be a copy of this one, or another picture
      return story && { image: story['image_url'] === url ? size : undefined };
    },
  },
  via: source.write,
});
