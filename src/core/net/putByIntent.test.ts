import { expect, test } from 'vitest';

import { MediaPutError } from '@/core/sync/uploads/mediaPut';

import { putByIntent } from './putByIntent';

const INTENT = { upload_url: 'https://files.example/1', path: 'notes/1' };

test.each<[object, number | Error, object]>([
  [INTENT, 200, { kind: 'ok', path: 'notes/1' }],
  [INTENT, 403, { kind: 'error', code: 'upload_failed' }],
  [INTENT, new MediaPutError('network'), { kind: 'offline' }],
  [INTENT, new MediaPutError('aborted'), { kind: 'aborted' }],
  [{ path: 'notes/1' }, 200, { kind: 'error', code: 'bad_reply' }],
])('the intent %o and the upload %s', async (body, end, outcome) => {
  const put = () => (end instanceof Error ? Promise.reject(end) : Promise.resolve(end));
  const file = { uri: 'file:///a', mime: 'audio/mp4' };
  expect(await putByIntent(async () => ({ kind: 'ok', body }), '/intent', {}, file, { put })).toMatchObject(outcome);
});
