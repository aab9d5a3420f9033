import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { flagPill, levelPill, reasonDetail, reasonPill } from './flagPills';

beforeAll(() => lendTexts());

test('the server’s tier wins over the rule’s, and only it is shown as a verdict', () => {
  const ctx = viewContext(0, 'en');
  const flags = [
    { rule_code: 'RAPID_FIRE', tier: 'review' },
    { rule_code: 'RAPID_FIRE', tier: null },
    { rule_code: 'constructor', tier: null },
  ] as const;
  expect(
    flags.map((flag) => [reasonPill(ctx, flag)?.tone, levelPill(ctx, flag).tone, flagPill(ctx, flag, false)?.tone]),
  ).toEqual([
    ['amber', 'amber', 'amber'],
    ['red', 'red', undefined],
    ['amber', 'amber', undefined],
  ]);
  expect(flagPill(ctx, flags[0], true)).toBeNull();
  expect(reasonDetail(ctx, { rule_code: 'STARTED_FAR', evidence: { km: 2.46 } })).toContain('2.5');
});
