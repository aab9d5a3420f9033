import { recordOf } from '@/core/feature/parse';

import { storiesPath } from '../data/apiPaths';
import type { SocialSource } from '../data/socialSource';
import { toResult } from '../data/writeResult';
import { parseStory } from './data/collection';

export const addStory = (
  source: SocialSource,
  collectionId: string,
  body: { client_uuid: string; image_url: string },
) => toResult(source.write('POST', storiesPath(collectionId), body), (answer) => parseStory(recordOf(answer)['story']));
