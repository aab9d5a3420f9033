import { afterAll, beforeEach, expect, test, vi } from 'vitest';

import { createSender } from '@/core/feature/onlineWrite';
import { readStoredBootstrap } from '@/core/storage/storedBootstrap';
import { listOutbox, updateOutboxStatus } from '@/core/sync/outbox/outbox';
import { writePrefs } from '@/core/sync/preferences/preferences';
import { prefsPorts } from '@/core/sync/preferences/prefsPorts';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { parseMeBootstrap } from '@/features/me/data/meBootstrap';
import { realMePorts } from '@/features/me/data/mePorts';
import { parsePrefs } from '@/features/me/data/notificationPrefs';
import type { FeedbackMedia } from '@/features/me/feedback/feedbackRules';
import { feedbackWrite, loadMyFeedback, uploadMedia } from '@/features/me/feedback/sendFeedback';
import { changeProfilePhoto } from '@/features/me/photo/changeProfilePhoto';
import { files } from '@/platform/files/files';
import { pickers } from '@/platform/pickers/pickers.node';

import { idOf } from './people';
import { signedInApp } from './signedInApp';

const ME = idOf(1003);
const { controls, stop } = await signedInApp(ME);
beforeEach(() => controls.clearFaults());
afterAll(stop);

function file(name: string): string {
  files.write(`cache/${name}`, new TextEncoder().encode(name));
  return files.uri(`cache/${name}`);
}
const mediaWith = (uri: string): readonly FeedbackMedia[] => [
  { kind: 'image', uri: file('first.png'), mime: 'image/png', size: 9, duration: null },
  { kind: 'video', uri, mime: 'video/mp4', size: 9, duration: 3 },
];

test('feedback whose answer was lost is there once, and its files went out once', async () => {
  const media = mediaWith(file('film.mp4'));
  const before = (await loadMyFeedback()).length;
  const [progress, form, arrived] = [[] as number[], createSender(), new Map()];
  async function send(): Promise<unknown> {
    const sent = await uploadMedia(media, (share) => progress.push(share), arrived);
    return typeof sent === 'string' ? sent : form(feedbackWrite('problem', ' broken ', sent));
  }
  controls.fail({ path: '/feedback', method: 'POST', drop: 'after' });
  expect(await send()).toMatchObject({ kind: 'unsure' });
  expect([progress[0], progress.at(-1)]).toEqual([0.5, 1]);
  expect(await send()).toMatchObject({ kind: 'done' });
  expect(controls.requests({ path: '/feedback/intent' })).toHaveLength(media.length);
  const [newest, ...others] = await loadMyFeedback();
  expect([others.length, newest]).toEqual([before, expect.objectContaining({ body: 'broken', images: 1, videos: 1 })]);
});

test('each way in which the files of feedback fail has its name', async () => {
  const uri = file('film.mp4');
  const outcome = async (fault: Parameters<typeof controls.fail>[0] | null, video = uri) => {
    if (fault) controls.fail(fault);
    const end = await uploadMedia(mediaWith(video), vi.fn());
    controls.clearFaults();
    return end;
  };
  expect(await outcome({ path: '/feedback/intent', status: 429 })).toBe('too_many');
  expect(await outcome({ path: '/feedback/intent', status: 422 })).toBe('media_refused');
  expect(await outcome({ path: '/feedback/intent', body: { upload_url: 'x' } })).toBe('error');
  expect(await outcome({ path: '/storage/*', status: 403 })).toBe('upload_failed');
  expect(await outcome({ path: '/storage/*', drop: 'before' })).toBe('offline');
  const gone = file('gone.mp4');
  files.remove('cache/gone.mp4'); // the phone may empty this folder at any time
  expect(await outcome(null, gone)).toBe('upload_failed');
});

test('a new photo is everywhere with the next bootstrap, and so is its removal', async () => {
  const version = () => parseMeBootstrap(readStoredBootstrap(ME)?.body).employee.photo_v;
  await fetchBootstrap();
  expect(version()).toBe(4);
  pickers.choice = [{ uri: file('me.png'), mime: 'image/png', size: 6, name: null }];
  expect(await changeProfilePhoto('library', fetchBootstrap)).toMatchObject({ kind: 'set', photo_v: 5 });
  expect(version()).toBe(5);
  expect(await changeProfilePhoto('remove', fetchBootstrap)).toEqual({ kind: 'removed', card: null });
  expect(version()).toBeNull();
});

test('a switch shows what was chosen here, until the server has refused it', async () => {
  await fetchBootstrap();
  const payroll = () => parsePrefs(realMePorts.localPrefs()).categories['payroll'];
  await writePrefs({ categories: { payroll: false } }, prefsPorts);
  expect(payroll()).toBe(false);
  const id = listOutbox().at(-1)?.id ?? '';
  updateOutboxStatus(id, 'done');
  expect(payroll()).toBe(false);
  updateOutboxStatus(id, 'failed');
  expect(payroll()).toBe(true);
});
