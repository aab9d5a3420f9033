import { recordOf } from '@/core/feature/parse';

import { collectionRead, COLLECTIONS_PATH, runNowPath, storyPath } from '../../data/apiPaths';
import type { SocialSource } from '../../data/socialSource';
import { anyAnswer, toResult } from '../../data/writeResult';
import { parseCollection, parseRun } from './collection';

const collectionIn = (answer: unknown) => parseCollection(recordOf(answer)['collection']);

export const createCollection = (source: SocialSource, body: object) =>
  toResult(source.write('POST', COLLECTIONS_PATH, body), collectionIn);

export const patchCollection = (source: SocialSource, id: string, patch: object) =>
  toResult(source.write('PATCH', collectionRead(id), patch), collectionIn);

export const setCollectionActive = (source: SocialSource, id: string, isActive: boolean) =>
  patchCollection(source, id, { is_active: isActive });

export const deleteCollection = (source: SocialSource, id: string) =>
  toResult(source.write('DELETE', collectionRead(id)), anyAnswer);

export const runCollectionNow = (source: SocialSource, id: string) =>
  toResult(source.write('POST', runNowPath(id)), (answer) => parseRun(recordOf(answer)['result']));

export const removeStory = (source: SocialSource, id: string, storyId: string) =>
  toResult(source.write('DELETE', storyPath(id, storyId)), anyAnswer);
