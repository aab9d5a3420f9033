import { expect, test } from 'vitest';

import { accountPhotoUris, allowedPhoto, PHOTO_HOSTS } from './allowedPhoto';
import { personPhotoPath, photoCacheKey, photoSources } from './photoSources';

const headers = { Authorization: 'Bearer a' };
const legacy = ['https://old/1.jpg', 'https://old/2.jpg'];
const sources = (v: number | null | undefined, more: { local?: string; id?: string } = {}) =>
  photoSources({ id: 'a/b', v, legacy, base: 'https://api', headers, ...more });

test('the version decides where a photo comes from, and the token goes only to the app API', () => {
  const own = { uri: 'https://api/people/a%2Fb/photo?v=3', headers };
  expect(sources(3)).toEqual([own]);
  expect(sources(3, { local: 'file:///new.jpg' })).toEqual([{ uri: 'file:///new.jpg' }, own]);
  expect(sources(undefined)).toEqual(legacy.map((uri) => ({ uri })));
  expect([sources(null), sources(3, { id: '' }), sources(2.5)]).toEqual([[], [], []]);
});

test.each([
  [`https://api${personPhotoPath('a/b c', 3)}`, 'a/b c:3'],
  ['https://elsewhere/people/7/photo?v=12', '7:12'],
  ['https://elsewhere/people/%/photo?v=1', '%:1'],
  ['https://api/people/7/photo?v=12&size=s', null],
  ['https://api/people/7/8/photo?v=12', null],
])('%s is kept as %s', (address, key) => expect(photoCacheKey(address)).toBe(key));

const site = PHOTO_HOSTS[1] as string;
test.each([
  [`HTTPS://${site.toUpperCase()}/Me.jpg`, true],
  [`  https://www.${site}/me.jpg  `, true],
  [`https://${site}`, true],
  [`http://${site}/me.jpg`, false],
  [`https://${site}:443/me.jpg`, false],
  [`https://me@${site}/me.jpg`, false],
  [`https://cdn.${site}/me.jpg`, false],
  [`https://${site}.evil.example/me.jpg`, false],
  [`https://evil.example/?${site}`, false],
  [7, false],
])('an old photo at %s is allowed: %s', (address, allowed) =>
  expect(allowedPhoto(address)).toBe(allowed ? String(address).trim() : null),
);

test('the account has each of its old photos once, the card first', () => {
  const [card, record] = [`https://${site}/card.jpg`, `https://${site}/record.jpg`];
  expect(accountPhotoUris(card, record)).toEqual([card, record]);
  expect(accountPhotoUris(card, card)).toEqual([card]);
  expect(accountPhotoUris('http://x/a.jpg', record)).toEqual([record]);
});
