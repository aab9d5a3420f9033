import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { isRecord, listOf, oneOf, recordOf, textOf } from '@/core/feature/parse';
import { readNow } from '@/core/feature/readNow';
import { demandList } from '@/core/feature/repeat';

import { hashtagPath, HASHTAGS_PATH, libraryRead, mentionPath, MENTIONS_PATH, TAGS_PATH } from '../../data/apiPaths';
import { plainWrite } from '../../data/plainWrite';
import { type Platform, PLATFORMS } from '../../data/platforms';
import type { SocialSource } from '../../data/socialSource';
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

type Kind = 'tag' | 'hashtag' | 'mention';
const PATHS = { tag: TAGS_PATH, hashtag: HASHTAGS_PATH, mention: MENTIONS_PATH } as const;

/** What the answer to an addition has. */
export const savedIn = (answer: unknown): Saved | null => {
  const { tag, hashtag, mention } = recordOf(answer);
  return savedOf(tag ?? hashtag ?? mention);
};

const adding = (
  source: SocialSource,
  brandId: string,
  kind: Kind,
  word: Readonly<Record<string, string>>,
): OnlineWrite => ({
  method: 'POST',
  path: PATHS[kind],
  body: { brand_id: brandId, ...word },
  repeat: {
    about: brandId,
    many: true,
    says: { text: word['name'] ?? word['tag'] ?? word['handle'], platform: word['platform'] },
    async list() {
      const saved = demandList(await readNow(source, libraryRead(brandId), recordOf), `${kind}s`);
      return saved.map((each) => Object.assign({ [kind]: each }, savedOf(each)));
    },
    time: 'any',
    by: 'any',
  },
  via: source.write,
});

export const libraryWrites = {
  addTag: (source: SocialSource, brandId: string, name: string) =>
    adding(source, brandId, 'tag', { name: name.trim() }),
  addHashtag: (source: SocialSource, brandId: string, tag: string) =>
    adding(source, brandId, 'hashtag', { tag: cleanHashtag(tag) }),
  addMention: (source: SocialSource, brandId: string, platform: Platform, handle: string) =>
    adding(source, brandId, 'mention', { platform, handle: cleanHandle(handle) }),
  removeHashtag: (source: SocialSource, id: string) => plainWrite(source, 'DELETE', hashtagPath(id)),
  removeMention: (source: SocialSource, id: string) => plainWrite(source, 'DELETE', mentionPath(id)),
};
