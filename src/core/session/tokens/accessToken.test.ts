import { expect, test } from 'vitest';

import {
  accessTokenExpiry,
  employeeIdFromAccessToken,
  jwtPayload,
  repIdFromAccessToken,
  tokenOwnerId,
  verifyMintedToken,
} from './accessToken';

const encoded = (bytes: Uint8Array) =>
  `head.${btoa(String.fromCharCode(...bytes))
    .replaceAll('+', '-')
    .replaceAll('/', '_')}.signature`;
const token = (claims: unknown) => encoded(new TextEncoder().encode(JSON.stringify(claims)));

test('reads claims in any script, and nothing from what is not a token', () => {
  const claims = { name: 'سارة ÿ?>', sub: '7' }; // needs both characters that base64url writes differently
  expect(jwtPayload(token(claims))).toEqual(claims);
  expect(jwtPayload(`a.${btoa('{"a":1}')}=!.c`)).toEqual({ a: 1 });
  const faulty = [
    null,
    '',
    'a.b',
    `${token(claims)}.more`,
    token([1]),
    token('text'),
    'a.e30 .c',
    'a.*.c',
    encoded(new Uint8Array([0x22, 0xc3, 0x22])), // half a character
    encoded(new Uint8Array([0x22, 0xf5, 0x80, 0x80, 0x80, 0x22])), // beyond the last one
  ];
  for (const text of faulty) expect(jwtPayload(text)).toBeNull();
});

test('names the owner by the kind of session, and the end in milliseconds', () => {
  const card = token({ sub: '7', aud: ['other', 'tarvo-app'], exp: 1_775_000_000 });
  expect([employeeIdFromAccessToken(card), accessTokenExpiry(card)]).toEqual(['7', 1_775_000_000_000]);
  expect(employeeIdFromAccessToken(token({ sub: '7', aud: 'other' }))).toBeNull();
  expect(employeeIdFromAccessToken(token({ sub: '', aud: 'tarvo-app' }))).toBeNull();
  expect(accessTokenExpiry(token({ exp: 'soon' }))).toBeNull();
  const legacy = token({ app_user: { rep_id: 'rep-17' }, sub: '7' });
  expect([repIdFromAccessToken(legacy), tokenOwnerId(legacy, 'legacy'), tokenOwnerId(legacy, 'card')]).toEqual([
    'rep-17',
    'rep-17',
    null,
  ]);
});

test('a new token of somebody else is refused', () => {
  const verify = (expectedUserId: string | null, tokenUserId: string | null) =>
    verifyMintedToken({ expectedUserId, tokenUserId });
  expect([verify('7', '7'), verify('7', null), verify(null, '7'), verify('7', '8')]).toEqual([
    { action: 'install', verified: true },
    { action: 'install', verified: false },
    { action: 'install', verified: false },
    { action: 'fail_closed', reason: 'token_user_mismatch', tokenUserId: '8' },
  ]);
});
