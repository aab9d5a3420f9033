import { expect, test } from 'vitest';

import { scrub } from './scrub';

test.each([
  ['refused: Bearer abc.def', 'refused: [hidden]'],
  ['got eyJhbGciOi.eyJzdWIi.c2ln back', 'got [hidden] back'],
  ['{"new_password":"two \\" words","n":1}', '{"new_password":[hidden],"n":1}'],
  ['refresh_token=abc&x=1', 'refresh_token=[hidden]&x=1'],
  ['GET https://a.example/files/7?sig=abc failed', 'GET https://a.example/files/7 failed'],
  [`near "x'${'a1'.repeat(32)}'"`, `near "x'[hidden]'"`],
  ['07701000103, +964 770 100 0103, 9647701000103, ٠٧٧٠١٠٠٠١٠٣', '[hidden], [hidden], [hidden], [hidden]'],
])('%s', (text, left) => expect(scrub(text)).toBe(left));

test('what explains a fault stays, at any depth', () => {
  const kept = ['00000000-0000-4000-8000-000000001003', '2026-03-05T07:00:00.000Z', 'login_token_user_mismatch', 503];
  expect(scrub({ kept, deep: [{ accessToken: 'abc', none: null }] })).toEqual({
    kept,
    deep: [{ accessToken: '[hidden]', none: null }],
  });
});
