import { beforeAll, expect, test } from 'vitest';

import { localFailure } from '@/core/feature/failureOf';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { parseBrands } from '../data/socialBrand';
import type { DraftMedia } from '../media/draftMedia';
import { appendHashtags, validHashtag } from './data/hashtags';
import { createBody, emptyDraft, pickBrand, type SocialDraft } from './model/draft';
import { allProblems } from './model/problems';
import { sendErrors } from './sendErrors';

beforeAll(() => lendTexts());

const [both, facebookOnly] = parseBrands({
  brands: [
    { brand_id: 'a', name: 'A', facebook: true, instagram: true },
    { brand_id: 'b', name: 'B', facebook: true },
  ],
})!.brands;
const image: DraftMedia = {
  key: 'k',
  kind: 'image',
  localUri: null,
  url: 'u',
  state: 'done',
  progress: 1,
  size: 5,
  width: null,
  height: null,
  duration: null,
  thumbnailUrl: null,
};
const draft: SocialDraft = { ...pickBrand(emptyDraft({ day: '2026-03-05', time: '10:00' }), both!), media: [image] };
const NINE = Date.parse('2026-03-05T06:00:00Z');
const eleven = { format: 'carousel', media: Array.from({ length: 11 }, () => image) } as const;

test.each<[Partial<SocialDraft>, string[]]>([
  [{ media: [], caption: 'x' }, ['ig_needs_image']],
  [{ media: [], platforms: ['facebook'] }, ['caption_required']],
  [eleven, ['carousel_count']],
  [{ ...eleven, platforms: ['facebook'], caption: 'x'.repeat(2201) }, []],
  [{ caption: 'x'.repeat(2201), collaborators: ['a', 'b', 'c', 'd'] }, ['caption_too_long', 'collaborators']],
  [{ media: [{ ...image, state: 'failed' }] }, ['upload_failed']],
  [{ media: [{ ...image, coverBusy: true }] }, ['uploading']],
  [{ time: '09:00' }, ['in_past']],
  [{ time: '09:00', mode: 'now' }, []],
])('problems of a draft, case %#', (change, problems) => {
  expect(allProblems({ ...draft, ...change }, both, NINE)).toEqual(problems);
});

test('nothing of one brand goes out under another, and no post without its files', () => {
  const old = {
    ...draft,
    media: [{ ...image, thumbnailUrl: 'cover', coverBusy: true }],
    type: 'story',
    destination: 'collection',
    collectionId: 'c',
    tags: ['t'],
    collaborators: ['x'],
  } as const;
  const changed = pickBrand(old, facebookOnly!);
  expect(changed).toMatchObject({
    platforms: ['facebook'],
    media: [{ state: 'failed', url: null, thumbnailUrl: null, coverBusy: false }],
    tags: [],
    collaborators: [],
    destination: 'once',
    collectionId: null,
  });
  expect(allProblems({ ...changed, type: 'feed', caption: 'x' }, facebookOnly, NINE)).toEqual(['upload_failed']);
  expect(createBody({ ...changed, type: 'feed', caption: 'x' })).toBeNull();
});

test('the body has the caption as typed, and no unfinished file', () => {
  expect(createBody({ ...draft, caption: ' hi\n' })).toEqual({
    brand_id: 'a',
    platforms: ['facebook', 'instagram'],
    post_type: 'feed',
    caption: ' hi\n',
    media_items: [{ type: 'image', url: 'u', position: 0, size_bytes: 5 }],
    scheduled_at: '2026-03-05T07:00:00.000Z',
  });
  expect(createBody({ ...draft, media: [{ ...image, state: 'uploading', url: null }] })).toBeNull();
});

test.each([
  [['caption', 'brand_id'], 'schedule', 0, false],
  [['scheduled_at'], 'schedule', 2, false],
  [['scheduled_at'], 'now', null, true],
  [['unheard_of'], 'schedule', null, true],
])('a refusal of %j (%s) finds its step, or the banner', (names, mode, step, hasBanner) => {
  const fields = names.map((field) => ({ field, code: 'invalid' }));
  const errors = sendErrors(viewContext(NINE, 'en'), { ...localFailure('invalid'), fields }, [], mode);
  expect([errors.step, errors.banner !== null]).toEqual([step, hasBanner]);
});

test('hashtags take Arabic, and come once', () => {
  expect(['##صحة_القلب ', 'two words', 'قلب،'].map(validHashtag)).toEqual(['صحة_القلب', null, null]);
  expect(appendHashtags('Words ', ['sale', '#Sale'])).toBe('Words\n\n#sale');
  expect(appendHashtags('Words\n#SALE', ['sale', 'قلب'])).toBe('Words\n#SALE #قلب');
});
