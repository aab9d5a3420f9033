import { isRecord, listOf, oneOf, recordOf, textOf } from '@/core/feature/parse';

import { hashtagPath, HASHTAGS_PATH, mentionPath, MENTIONS_PATH, TAGS_PATH } from '../../data/apiPaths';
import { type Platform, PLATFORMS } from '../../data/platforms';
import type { SocialSource } from '../../data/socialSource';
import { anyAnswer, toResult } from '../../data/writeResult';
import { cleanHandle, cleanHashtag } from './hashtags';

/** A tag, a hashtag or a mention that a brand keeps. */
export interface Saved {
  readonly id: string;
  readonly text: string;
  readonly platform: Platform | null;
}

function savedOf(value: unknown): Saved | null {
  const record = recordOf(value);
  const [id, text] = [textOf(record['id']), textOf(record['name'] ?? record['tag'] ?? record['handle'])];
  return id && text ? { id, text, platform: oneOf(record['platform'], PLATFORMS) } : null;
}

export const parseLibrary = (body: unknown) =>
  isRecord(body)
    ? {
        tags: listOf(body['tags'], savedOf),
        hashtags: listOf(body['hashtags'], savedOf),
        mentions: listOf(body['mentions'], savedOf),
      }
    : null;
export type Library = NonNullable<ReturnType<typeof parseLibrary>>;

const savedAs = (member: string) => (answer: unknown) => savedOf(recordOf(answer)[member]);

export const addTag = (source: SocialSource, brandId: string, name: string) =>
  toResult(source.write('POST', TAGS_PATH, { brand_id: brandId, name: name.trim() }), savedAs('tag'));

export const addHashtag = (source: SocialSource, brandId: string, tag: string) =>
  toResult(source.write('POST', HASHTAGS_PATH, { brand_id: brandId, tag: cleanHashtag(tag) }), savedAs('hashtag'));

export const addMention = (source: SocialSource, brandId: string, platform: Platform, handle: string) =>
  toResult(
    source.write('POST', MENTIONS_PATH, { brand_id: brandId, platform, handle: cleanHandle(handle) }),
    savedAs('mention'),
  );

export const removeHashtag = (source: SocialSource, id: string) =>
  toResult(source.write('DELETE', hashtagPath(id)), anyAnswer);
export const removeMention = (source: SocialSource, id: string) =>
  toResult(source.write('DELETE', mentionPath(id)), anyAnswer);
