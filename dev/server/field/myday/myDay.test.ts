/*
 * Checks, through the app's own parsers and models, that three views of an employee's visits agree
 * on how many count, and that the limits on whom and how long one may ask about hold. `fieldPhone`
 * sets up the requests first.
 */
import { expect, test } from 'vitest';

import { bffFetch } from '@/core/net/bff';
import { crmBff } from '@/features/field/base/crmBff';
import { monthGoal } from '@/features/field/myday/model/monthGoal';
import { joinVisits, summarize } from '@/features/field/myday/model/visitEntries';
import { parseVisitList, visitListPath } from '@/features/field/reading/visitList';
import { parseSelfSummary, summaryPath } from '@/features/field/reading/visitsSummary';

import { idOf } from '../../people';
import { fieldPhone } from '../workday/fieldPhone';

fieldPhone();

test('the month goal, the list of visits and Today count the same', async () => {
  const summary = parseSelfSummary(await crmBff(summaryPath('2026-04')));
  const rows = parseVisitList(await crmBff(visitListPath('2026-04-01', '2026-04-06')))?.rows ?? [];
  const { counted } = summarize(joinVisits(rows, null));
  // Two empty answers would agree as well, so the count must be above zero.
  expect(counted).toBeGreaterThan(0);
  expect(summary && monthGoal(summary)).toMatchObject({ done: counted, target: 200 });
  expect((await bffFetch('/bootstrap')).body).toMatchObject({
    today: { kpi: { visits: { done: counted, target: 200 } } },
  });
});

test('a colleague’s month and a range of 94 days are refused', async () => {
  await expect(crmBff(summaryPath('2026-04', idOf(1007)))).rejects.toMatchObject({ status: 404 });
  // 1 January to 4 April 2026 is 31 + 28 + 31 + 4 = 94 days with both ends. One day less is the
  // longest range accepted.
  await expect(crmBff(visitListPath('2026-01-01', '2026-04-04'))).rejects.toMatchObject({ status: 422 });
  await expect(crmBff(visitListPath('2026-01-01', '2026-04-03'))).resolves.toHaveProperty('rows');
});
