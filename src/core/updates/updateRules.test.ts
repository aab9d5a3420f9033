import { expect, test } from 'vitest';

import { compareVersions, decide, parseConfig } from './updateRules';

const URL = 'https://download.example/app';
const PHONE = { platform: 'android', version: '1.3.9', build: '41', model: 'A-12' };

test('versions of the app go by their numbers', () => {
  const pairs = [
    ['1.3.9', '1.4.0', -1],
    ['1.4', '1.4.0', 0],
    ['1.10.0', '1.9.5', 1],
    ['3-beta', '3', 0],
    ['x.1', '0.1', 0],
  ] as const;
  for (const [a, b, order] of pairs) expect(compareVersions(a, b), `${a} and ${b}`).toBe(order);
});

test('a rule blocks the builds that it means, and an odd one blocks nobody', () => {
  const blocked = { blocked: true, url: URL };
  const free = { blocked: false };
  const cases: readonly [rule: unknown, phone: object, decision: object][] = [
    [{ url: URL, min_version: '1.4.0' }, {}, { ...blocked, label: '1.4.0' }],
    [{ url: URL, min_version: '1.4.0' }, { version: '1.4' }, free],
    [{ url: URL, min_version: '1.4.0', label: 'Spring' }, {}, { ...blocked, label: 'Spring' }],
    [{ url: URL, min_version: '1.4.0', label: 'x'.repeat(21) }, {}, { ...blocked, label: '1.4.0' }],
    [{ url: URL, min_version_code: 42 }, {}, { ...blocked, label: null }],
    [{ url: URL, min_version_code: 42 }, { build: '42' }, free],
    [{ url: URL, min_version_code: 42 }, { build: null }, free],
    [{ url: URL, min_version: '1.4.x', min_version_code: 2.5 }, {}, free],
    [{ url: URL, min_version: '9', only_models: ['A-12'] }, {}, { ...blocked, label: '9' }],
    [{ url: URL, min_version: '9', only_models: ['a-12', 7] }, {}, free],
    [{ url: URL, min_version: '9', only_models: [] }, {}, free],
    [{ url: URL, min_version: '9', only_models: 'B-1' }, {}, { ...blocked, label: '9' }],
    [{ url: 'http://download.example', min_version: '9' }, {}, free],
    [{ url: `${URL} now`, min_version: '9' }, {}, free],
  ];
  for (const [rule, phone, decision] of cases)
    expect(decide(parseConfig({ android: rule }), { ...PHONE, ...phone }), JSON.stringify([rule, phone])).toEqual(
      decision,
    );
  for (const body of [null, 'text', [], {}, { ios: { url: URL, min_version: '9' } }])
    expect(decide(parseConfig(body), PHONE)).toEqual(free);
});
