import { expect, test } from 'vitest';

import {
  canFilm,
  canSend,
  IMAGE_MAX_BYTES,
  mediaMime,
  mediaProblem,
  parseMyFeedback,
  VIDEO_MAX_BYTES,
} from './feedbackRules';

test.each([
  ['image', 'image/JPG; charset=x', 'a', 'image/jpeg'],
  ['image', null, 'file:///a.b/shot.PNG?x=1.gif', 'image/png'],
  ['image', 'image/heic', 'file:///a.heic', null],
  ['image', undefined, 'file:///a.mov', null],
  ['video', null, 'file:///a.MOV?x', 'video/quicktime'],
  ['video', 'application/octet-stream', 'file:///a.m4v', 'video/mp4'],
  ['video', 'image/png', 'nothing', null],
] as const)('a %s told as %s at %s is sent as %s', (kind, reported, uri, mime) => {
  expect(mediaMime(kind, reported, uri)).toBe(mime);
});

test('a file joins while its kind has room, up to the very limit of its size', () => {
  const image = { kind: 'image', mime: 'image/png', size: IMAGE_MAX_BYTES } as const;
  const video = { kind: 'video', mime: 'video/mp4', size: VIDEO_MAX_BYTES } as const;
  const some = { images: 3, videos: 0 };
  const full = { images: 4, videos: 1 };
  expect([mediaProblem(image, some), mediaProblem(video, some)]).toEqual([null, null]);
  expect([mediaProblem(image, full), mediaProblem(video, full)]).toEqual(['too_many', 'too_many']);
  expect(mediaProblem({ ...video, size: video.size + 1 }, some)).toBe('too_large');
  expect(mediaProblem({ ...image, mime: null, size: 1e9 }, full)).toBe('wrong_type');
});

test('the words are counted as people count them', () => {
  expect([canSend('😀'.repeat(2000), 'idea'), canSend('😀'.repeat(2001), 'idea')]).toEqual([true, false]);
  expect([canSend('  ', 'idea'), canSend('x', null)]).toEqual([false, false]);
});

test('only builds that are known to be too old do not film', () => {
  const versions = [null, '', '1.1.0', '1.1.0-native-5', '1.1.0-native-6', '1.1.0-native-12'];
  expect(versions.map(canFilm)).toEqual([true, true, true, false, true, true]);
});

test('one odd entry does not take the others away', () => {
  const good = { id: 'a', kind: 'idea', status: 'new', created_at: '2026-01-01', videos: 1 };
  expect(parseMyFeedback({ items: [null, { ...good, status: 'lost' }, { ...good, id: '' }, good] })).toEqual([
    {
      id: 'a',
      kind: 'idea',
      status: 'new',
      createdAt: '2026-01-01',
      body: '',
      note: null,
      decidedAt: null,
      images: 0,
      videos: 1,
    },
  ]);
  expect(parseMyFeedback({ items: null })).toEqual([]);
});
