/*
 * Checks what adding a story reports when the server hands back image addresses that differ from
 * those sent. The real addresses are read first, then fetch is wrapped to alter them in the
 * answers, and the first POST is made to fail.
 */
import { expect, onTestFinished, test, vi } from 'vitest';

import { createSender } from '@/core/feature/onlineWrite';
import { realReadPorts } from '@/core/feature/readPorts';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { createSocialSource } from '@/features/social/data/socialSource';
import { addStory } from '@/features/social/stories/addStory';

import { signedInApp } from '../signedInApp';
import { words } from '../writes/words';

test('a story that the desk keeps under an address of its own does not pass for an earlier one', async () => {
  const app = await signedInApp(1025);
  onTestFinished(app.stop);
  await fetchBootstrap();
  const [first, second] = await words('/social/collections/sc-cardeva', 'stories', 'image_url');
  // Kept before the stub goes in, as the wrapper would otherwise call itself.
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', async (...ask: Parameters<typeof fetch>) => {
    const answer = await fetch(...ask);
    // Passing the old answer as the options carries over its status and headers, so the 502 still
    // reaches the app as a 502.
    return new Response(
      (await answer.text()).replaceAll('"image_url":"', '"image_url":"https://copies.example/'),
      answer,
    );
  });

  app.controls.fail({ path: '/social/collections/sc-cardeva/stories', method: 'POST', applied: false, status: 502 });
  const source = createSocialSource({ ...realReadPorts, gate: () => 'open', isOnline: () => true });
  const send = createSender();
  const add = (url: unknown, size: number) => send(addStory(source, 'sc-cardeva', String(url), size));
  // The array awaits the first add before starting the second, which has to find the unsure one
  // behind it.
  expect([await add(first, 1), await add(second, 2)]).toMatchObject([
    { kind: 'unsure' },
    { kind: 'earlier', isSame: null }, // "false" would say that nothing was saved
  ]);
});
