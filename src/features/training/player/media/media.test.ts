import { expect, test, vi } from 'vitest';

import { memoryKv } from '@/core/storage/memoryKv';

import { allowNavigation, parsePageMessage, withCardScripts } from './cardScripts';
import { createDoneStore, htmlDoneKey, videoDoneKey } from './doneStore';
import { fetchCardHtml } from './fetchCardHtml';

const answer = (text: string, status = 200) => vi.fn(async () => new Response(text, { status }));

test('a page is loaded once, and a bad one is asked for again', async () => {
  const page = answer('<p>Hi</p>');
  await fetchCardHtml('https://a/1', page);
  expect([await fetchCardHtml('https://a/1', page), page.mock.calls.length]).toEqual(['<p>Hi</p>', 1]);
  await expect(fetchCardHtml('https://a/2', answer('', 404))).rejects.toThrow('card page 404');
  await expect(fetchCardHtml('https://a/2', answer(''))).rejects.toThrow('card page size');
  await expect(fetchCardHtml('https://a/2', answer('x'.repeat(600_001)))).rejects.toThrow('card page size');
  expect(await fetchCardHtml('https://a/2', answer('x'.repeat(600_000)))).toHaveLength(600_000);
});

test('a page has two things to say, and stays in its storage', () => {
  expect(parsePageMessage('{"type":"swipe","dx":-80}')).toEqual({ type: 'swipe', dx: -80 });
  const done = JSON.stringify({ type: 'card_done', more: 'x'.repeat(2000) });
  const ignored = ['"card_done"', '{"type":"swipe","dx":"80"}', '{"type":"open"}', '{', done, { type: 'card_done' }];
  expect(ignored.map(parsePageMessage)).toEqual(ignored.map(() => null));
  const storage = '/storage/v1/object/public/brand-assets/';
  const urls = [`https://a${storage}x.png`, `https://b${storage}x.png`, 'https://a/login'];
  expect(urls.map((url) => allowNavigation(url, 'https://a'))).toEqual([true, false, false]);
});

test.each([
  '<!doctype html><html><head lang="en"><script>go()</script></head>',
  '<!doctype html><header>Hi</header><script>go()</script>',
])('our scripts run before those of %s', (html) => {
  const page = withCardScripts(html, { base: 'https://a/b/', lang: 'ar' });
  expect(page).toMatch(/^<!doctype html>.*<head[^>r]*><base href="https:\/\/a\/b\/"><script>window.__CARD_LANG = "ar"/);
  expect(page.indexOf('__CARD_LANG')).toBeLessThan(page.indexOf('go()'));
});

test('finished cards are remembered by lesson and kind; a broken store forgets', () => {
  const kv = memoryKv();
  const videos = createDoneStore(videoDoneKey, kv);
  videos.mark('l', 'b');
  kv.set(videoDoneKey('l', 'c'), 'true');
  expect(videos.load('l', ['a', 'b', 'c'])).toEqual(['b']);
  expect(createDoneStore(htmlDoneKey, kv).load('l', ['b'])).toEqual([]);
  const broken = () => {
    throw new Error('full');
  };
  const none = createDoneStore(videoDoneKey, { getString: broken, set: broken });
  none.mark('l', 'a');
  expect(none.load('l', ['a'])).toEqual([]);
});
