import { expect, test } from 'vitest';

import type { ViewContext } from '@/core/format/viewContext';

import { type GuideAudience, guideAllows, guideAudience, guidePosterUrl, guideVideoUrl } from './guideCatalogue';
import { guideVM } from './guideVM';

const ctx = (lang: ViewContext['lang'] = 'ar', missing = ''): ViewContext => ({
  t: (key) => key,
  lang,
  now: 0,
  has: (key) => key !== missing,
});
const listOf = (audience: GuideAudience, design = false) =>
  Object.fromEntries(
    guideVM(ctx(), { audience, design, watched: [] }).groups.map(({ key, items }) => [key, items.map(({ n }) => n)]),
  );

test('roles lead to kinds of work', () => {
  const cases: readonly [role: string | null, isOwner: boolean, isHr: boolean, audience: GuideAudience][] = [
    [' Team_Leader ', false, false, 'team'],
    ['owner', false, true, 'owner'],
    ['OWNER', false, false, 'basic'],
    ['medical_rep', true, false, 'owner'],
    ['medical_rep', false, true, 'hr'],
    ['product_specialist', false, false, 'pm'],
    ['constructor', false, false, 'basic'],
    [null, false, false, 'basic'],
  ];
  for (const [role, isOwner, isHr, audience] of cases)
    expect(guideAudience(role, isOwner, isHr), String(role)).toBe(audience);
});

test('everybody sees the videos of their own work, in the order of the guide', () => {
  const everyone = [27, 11, 12, 13, 14, 15];
  const shared = [28, 29, 30, 31, 32, 33, 34, 35];
  expect(listOf('basic')).toEqual({ start: [1], everyone });
  expect(listOf('field')).toEqual({ start: [1], job: [2, 26, ...shared, 16, 17], everyone });
  expect(listOf('field', true)['job']).toEqual([2, 26, ...shared, 16, 17, 25]);
  expect(listOf('team')['job']).toEqual([2, 26, ...shared, 16, 18]);
  expect(listOf('cm')['job']).toEqual([26, ...shared, 19, 20, 21, 22]);
  expect(listOf('pm')['job']).toEqual([...shared, 16, 23]);
  expect(listOf('hr')['job']).toEqual([...shared, 24]);
  expect(Object.values(listOf('owner')).flat()).toHaveLength(27);
  expect([guideAllows('field', 18), guideAllows('team', 18), guideAllows('owner', 4)]).toEqual([false, true, false]);
});

test('a video brings its length and files in the language; without a title it is not there at all', () => {
  const input = { audience: 'field', watched: [1, 27, 18] } as const;
  const vm = guideVM(ctx('en'), input);
  expect([vm.watched, vm.total]).toEqual([2, 19]);
  expect(vm.groups[0]?.items).toMatchObject([
    { duration: '1:11', watched: true, path: '/guide/1', video: guideVideoUrl(1, 'en') },
  ]);
  expect(guideVM(ctx('ar', 'me.guide_v27'), input)).toMatchObject({ watched: 1, total: 18 });
  expect(guideVideoUrl(4, 'en')).toMatch(/\/app-guide\/v1\/guide-4-en\.mp4$/);
  expect(guidePosterUrl(27, 'ar')).toMatch(/\/app-guide\/v2\/poster-27-ar\.jpg$/);
});
