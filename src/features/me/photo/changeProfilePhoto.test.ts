import { beforeEach, expect, test, vi } from 'vitest';

import { localFailure } from '@/core/feature/failureOf';
import type { SendEnd } from '@/core/feature/onlineWrite';
import { recordOf } from '@/core/feature/parse';
import { BffError } from '@/core/net/BffError';

import { AVATAR_MAX_BYTES, createPhotoChange, photoChoices } from './changeProfilePhoto';
import { ownPhoto } from './ownPhoto';
import { parsePhotoResult, photoFailureOf } from './photoResult';

const phone = { sizes: [] as number[], picked: true, answer: {} as object, end: null as SendEnd | null };
const removeFile = vi.fn();
const uploadFileOnline = vi.fn(async () => 'f-1');
const after = vi.fn(async () => {
  throw new Error('no bootstrap');
});
const sent: unknown[] = [];
const pick = async () => (phone.picked ? { uri: 'picked', mime: 'image/png', size: 9, name: null } : null);
let made = 0;
const changePhoto = createPhotoChange({
  attach: {
    camera: pick,
    library: pick,
    toJpeg: async (uri, edge, quality) => ({ uri: `${uri} ${edge} ${quality}`, size: phone.sizes[made++] ?? 0 }),
  },
  removeFile,
  uploadFileOnline,
  async send({ body }) {
    const { type, payload } = recordOf(body);
    sent.push([type, payload]);
    return phone.end ?? { kind: 'done', answer: { result: { data: phone.answer } } };
  },
  now: () => 0,
});
beforeEach(() => {
  vi.clearAllMocks();
  made = sent.length = 0;
  Object.assign(phone, { sizes: [], picked: true, answer: { photo_v: 5, card: { updated: true } }, end: null });
});

const TOO_LARGE = AVATAR_MAX_BYTES + 1;

test('the first rendition that fits is sent, and the others go', async () => {
  phone.sizes = [TOO_LARGE, 0, AVATAR_MAX_BYTES];
  const uri = 'picked 1024 0.55';
  expect(await changePhoto('library', after)).toEqual({ kind: 'set', uri, photo_v: 5, card: null });
  expect(uploadFileOnline).toHaveBeenCalledWith(expect.objectContaining({ uri, size: AVATAR_MAX_BYTES }));
  expect(removeFile.mock.calls).toEqual([['picked 1024 0.82'], ['picked 1024 0.7']]);
  expect(sent).toEqual([['profile.photo_set', { file_id: 'f-1' }]]);
  expect(after).toHaveBeenCalledOnce();
});

test('a photo that never fits is not sent, and leaves no files', async () => {
  phone.sizes = Array(4).fill(TOO_LARGE);
  expect(await changePhoto('camera', after)).toEqual({ kind: 'failed', reason: 'too_large' });
  expect([uploadFileOnline.mock.calls.length, removeFile.mock.calls.length]).toEqual([0, 4]);
  phone.picked = false;
  expect(await changePhoto('camera', after)).toEqual({ kind: 'cancelled' });
});

test('a removal is one change, and a failure says why', async () => {
  phone.answer = { photo_v: null, card: { updated: false, reason: 'moved' } };
  expect(await changePhoto('remove', after)).toEqual({ kind: 'removed', card: 'card_later' });
  expect(sent).toEqual([['profile.photo_remove', {}]]);
  phone.end = { kind: 'unsure', failure: localFailure('offline') };
  expect(await changePhoto('remove', after)).toEqual({ kind: 'failed', reason: 'unsure' });
  expect(after).toHaveBeenCalledTimes(2); // it shows whether the photo is gone
});

test.each([
  [new Error('renderer'), 'server'],
  [new BffError({ code: 'timeout', kind: 'timeout' }), 'offline'],
  [new BffError({ code: 'x', kind: 'http', status: 500 }), 'server'],
  [
    new BffError({ code: 'x', kind: 'http', status: 422, details: { fields: [{ code: 'too_large_2mb' }] } }),
    'too_large',
  ],
  [new BffError({ code: 'x', kind: 'http', status: 422, details: { fields: [{ code: 5 }, null] } }), 'server'],
])('%s is a failure of the kind "%s"', (error, reason) => {
  expect(photoFailureOf(error)).toBe(reason);
});

test('an odd answer counts as no photo and no card; no card needs no words', () => {
  expect(parsePhotoResult({ photo_v: 2.5, card: 'yes' })).toEqual({ photo_v: null, card: null });
  expect(photoChoices({ canRemove: true })).toEqual(['camera', 'library', 'remove']);
});

test('the changed photo stays in view until the server has another one', () => {
  const set = { owner: '7', uri: 'new', version: 5, before: 4 };
  const shown = (kept: Parameters<typeof ownPhoto>[0], owner: string, v?: number | null) =>
    Object.values(ownPhoto(kept, owner, v));
  expect([shown(set, '7', 4), shown(set, '7', 5), shown(set, '7', 6), shown(set, '8', 4)]).toEqual([
    ['new', 4],
    ['new', 5],
    [null, 6],
    [null, 4],
  ]);
  const removed = { ...set, uri: null, version: null };
  expect([shown(removed, '7', 4), shown(removed, '7', null), shown(removed, '7', 6)]).toEqual([
    [null, null],
    [null, null],
    [null, 6],
  ]);
});
