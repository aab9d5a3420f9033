/*
 * Follows a report from the raw body through parseReport to trendBars, then checks who may see one
 * through showTeamReport. The texts are lent first because the bar labels are looked up by key.
 */
import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { showTeamReport } from '../showTeamReport';
import { parseReport } from './report';
import { trendBars } from './reportVM';

beforeAll(() => lendTexts());
const ctx = viewContext(0, 'en');

test('a report is read leniently, and a score only where there is one', () => {
  // The unknown status becomes no_data, and that alone removes the score of 90 and the weak flag.
  const summary = { status: 'draft', score: 90, weak_flag: true, verdict: ' ok ', strengths: ['a', 'b', 'c', 'd'] };
  // Eight usable months and one without a score: the last is dropped before the cut to six, so the
  // bars start at 2025-03. The score 4.25 is rounded to 4.3.
  const trend = [
    ...Array.from({ length: 8 }, (_, at) => ({ month: `2025-0${at + 1}-09`, score: 4.25 })),
    { month: '2025-7' },
  ];
  const report = parseReport({ period: 'last12', summary: { ...summary, trend, data_notes: ['a', 1] } });
  expect(report).toMatchObject({
    period: 'last6',
    summary: {
      status: 'no_data',
      score: null,
      weakFlag: false,
      verdict: 'ok',
      strengths: ['a', 'b', 'c'],
      dataNotes: [],
    },
  });
  const bars = trendBars(ctx, report?.summary.trend ?? []);
  expect([bars.length, bars[0]]).toEqual([6, { month: '2025-03', label: 'Mar', score: '4.3' }]);
  expect(parseReport({ summary: null })).toBeNull();
});

test('only those who decide see a report, and only online', () => {
  const viewer = { online: true, actions: null, variant: 'team_leader' } as const;
  expect([
    showTeamReport(viewer),
    showTeamReport({ ...viewer, actions: { reject: true } }),
    showTeamReport({ ...viewer, variant: 'owner' }),
    showTeamReport({ ...viewer, variant: 'owner', online: false }),
  ]).toEqual([false, true, true, false]);
});
