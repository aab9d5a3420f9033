import { expect, test } from 'vitest';

import { MIB } from '@/core/format/formatBytes';

import { REQUEST_MUTATION } from '../links';
import { designServed, NOTHING_SERVED } from './designServed';
import { attachmentRefusal, readyPostRefusal, referenceFileRefusal, referenceRefusal } from './fileLimits';
import { fileUrl, fileVM } from './fileVM';
import { externalLink, fileLink, stripSignedLinks } from './signedLinks';

test('what is stored has no signed link, and keeps the links that somebody typed', () => {
  const links = [{ url: 'https://example.com' }];
  expect(stripSignedLinks({ versions: [{ url: 'https://s' }], voice_url: 'https://s', ready_post: { links } })).toEqual(
    { versions: [{ url: null }], voice_url: null, ready_post: { links } },
  );
  const plainBody = { items: [{ id: '1' }] };
  expect(stripSignedLinks(plainBody)).toBe(plainBody);
});

test.each([
  ['a young link is used', fileLink('https://old', Date.now() + 600_000), 'https://old'],
  ['an old one is fetched again', fileLink('https://old', Date.now() - 1), 'https://new'],
  ['a stored copy has none', fileLink(null, null), 'https://new'],
  ['a file without one stays closed', fileLink(null, Infinity), null],
  ['no other app is started', externalLink('intent://pay'), null],
])('%s', async (_, link, url) => {
  expect(await fileUrl({ key: 'a', link }, async () => [fileVM('a', 'a.pdf', fileLink('https://new', Infinity))])).toBe(
    url,
  );
});

test.each([
  [attachmentRefusal, 'image/jpeg', 15 * MIB, null],
  [attachmentRefusal, 'image/jpeg', 15 * MIB + 1, 'file_size'],
  [attachmentRefusal, 'image/gif', 1, 'file_type'],
  [referenceFileRefusal, 'video/mp4', 200 * MIB, null],
  [referenceFileRefusal, 'video/webm', 1, 'file_type'],
  [readyPostRefusal, 'video/webm', 500 * MIB - 1, null],
  [readyPostRefusal, 'image/png', 500 * MIB, 'file_size'],
  [readyPostRefusal, 'image/png', 0, 'file_size'],
  [referenceRefusal, 'video/mp4', 1, 'file_type'],
])('limit %#', (refusal, mime, size, answer) => expect(refusal({ mime, size })).toBe(answer));

test('a right of the desk counts only with the desk itself', () => {
  expect(
    designServed({
      served_capabilities: ['design.ready_posts', 'design.boosts'],
      supported_mutations: [REQUEST_MUTATION],
    }),
  ).toEqual(NOTHING_SERVED);
});
