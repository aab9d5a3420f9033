import { expect, test, vi } from 'vitest';

import { isolate, isolateText } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';

import { deleteOutcome } from '../data/postWrites';
import { parsePost } from '../data/socialPost';
import { dataText } from '../kit/words';
import { moved } from '../media/draftMedia';
import { detailVM } from './model/detailVM';
import { editFormOf, patchOf } from './model/patchOf';
import { startPolling } from './model/publishPoller';

const post = parsePost({
  id: 'p',
  status: 'publishing',
  scheduled_at: '2026-03-05T07:00:30Z',
  media_items: [{ url: 'a' }, { url: 'b' }],
})!;

test('a post that never settles is read ten times, through failures', async () => {
  const waits: number[] = [];
  const read = vi.fn<() => Promise<typeof post>>().mockRejectedValueOnce(new Error('lost')).mockResolvedValue(post);
  const setTimer = (ms: number, work: () => void) => {
    waits.push(ms / 1000);
    queueMicrotask(work);
    return () => undefined;
  };
  const reason = await new Promise((onDone) => startPolling({ setTimer, read, onPost: () => undefined, onDone }));
  expect([reason, waits]).toEqual(['cap', [2, 3, 5, 8, 13, 20, 30, 30, 30, 30]]);
  expect(read).toHaveBeenCalledTimes(10);
});

test('an edit sends only what changed', () => {
  const form = editFormOf(post);
  expect(patchOf(post, form)).toEqual({});
  expect(patchOf(post, { ...form, media: moved(0, 1)(form.media) })).toEqual({
    media_items: [
      { type: 'image', url: 'b', position: 0 },
      { type: 'image', url: 'a', position: 1 },
    ],
  });
  expect(patchOf({ ...post, post_type: 'story' }, { ...form, caption: 'x', time: '11:00' })).toEqual({
    scheduled_at: '2026-03-05T08:00:00.000Z',
  });
});

test.each([
  ['removed', 'unsupported', true, 'instagram'],
  ['failed', 'unsupported', false, 'both'],
  ['failed', 'removed', false, 'facebook'],
  ['removed', 'failed', false, undefined],
])('a delete with Facebook %s and Instagram %s', (facebook, instagram, gone, platform) => {
  const outcome = deleteOutcome({ removed: { facebook, instagram }, manual_action: { platform: 'elsewhere' } });
  expect([outcome?.gone, outcome?.manual?.platform]).toEqual([gone, platform]);
});

test('a line of the other language keeps its full stop at its end', () => {
  const shown = (lang: 'ar' | 'en', text: string) => dataText(viewContext(0, lang), text);
  expect(shown('ar', 'Back in stock.')).toBe(isolateText('Back in stock.'));
  expect(shown('en', 'رجع للمخزن.\nNow.')).toBe(`${isolateText('رجع للمخزن.')}\nNow.`);
  expect(shown('ar', 'Cardeva رجع.')).toBe(`${isolate('Cardeva')} رجع.`);
});

test('what was cancelled before its time is not said to be scheduled', () => {
  const cancelled = { ...post, status: 'cancelled' };
  cancelled.platform_results = {
    ...post.platform_results,
    facebook: { ...post.platform_results.facebook, state: 'pending' },
  };
  const detail = { post: cancelled, allowed_actions: [], story_post_id: null };
  expect(detailVM(viewContext(0, 'en'), detail).posted).toEqual([
    { label: 'Facebook', value: 'social.nothing_posted' },
  ]);
});
