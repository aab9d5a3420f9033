import { expect, test } from 'vitest';

import { isSafeLink, isWebLink } from './safeLinks';

test.each([
  // typed; downloaded beside a stand-in; downloaded beside the real server
  ['https://files.example/a?b=1', true, true, true],
  ['http://127.0.0.1:4110/f', true, true, false],
  ['http://127.0.0.1.evil.example/f', true, false, false],
  ['http://localhost@evil.example/', false, false, false],
  ['javascript:alert(1)//https://a', false, false, false],
  ['https://', false, false, false],
  [null, false, false, false],
])('%s', (url, ...verdicts) => {
  expect([isWebLink(url), isSafeLink(url, 'http://127.0.0.1'), isSafeLink(url, 'https://api.example')]).toEqual(
    verdicts,
  );
});
