/*
 * Times how long personItems takes to lay out one person's visits, for 300 and 3,000 of them. The
 * clock is fixed at NOW, so the dates and the window do not depend on the day of the run.
 */
import { addDays } from '@/core/format/days';
import { viewContext } from '@/core/format/viewContext';
import { NOTHING_SERVED } from '@/features/field/reading/fieldServed';
import { viewerOf } from '@/features/field/reading/fieldViewer';
import { parseVisitList } from '@/features/field/reading/visitList';
import { visitsWindow } from '@/features/field/team-visits/dateWindow';
import { personItems } from '@/features/field/team-visits/model/personItems';
import { installAreas } from '@/shell/areas';

import { type Figure, median, pair, timeOf } from '../measure';

const NOW = Date.parse('2026-06-30T10:00:00Z');

/** Twenty visits a day, so the days grow with the list. */
function listTime(count: number): number {
  const rows = Array.from({ length: count }, (_, n) => {
    // Visit 299 falls 14 days back and visit 2,999 falls 149 days back, on 1 February, so the
    // longer list still lies inside the window that opens on 1 January.
    const day = addDays('2026-06-30', -Math.floor(n / 20));
    const client = { name: { ar: `صيدلية ${n}`, en: `Pharmacy ${n}` } };
    return {
      visit_id: `v${n}`,
      business_day: day,
      started_at: `${day}T07:00:00Z`,
      duration_min: 12,
      flag_ids: n % 9 ? [] : ['f'],
      client,
    };
  });
  // The rows are parsed once here, outside the timer; every run reads the same input.
  const input = {
    employeeId: 'sara',
    chip: 'month',
    window: visitsWindow({ kind: 'custom', from: '2026-01-01', to: '2026-06-30' }, NOW),
    filter: 'all',
    summary: { state: 'loading' },
    list: { state: 'ready', body: parseVisitList({ rows })!.rows },
    flags: { rows: [], byId: new Map() },
    viewer: viewerOf(null),
    served: NOTHING_SERVED,
  } as const;
  const ctx = viewContext(NOW, 'ar');
  return median(Array.from({ length: 25 }, () => timeOf(() => void personItems(ctx, input))));
}

export async function figures(): Promise<Figure[]> {
  installAreas();
  // Its result is thrown away, which is why listTime itself drops no early runs.
  listTime(1000); // warms the engine up
  return pair('ms', ['list 300 visits', 'list 3,000 visits'], [listTime(300), listTime(3000)]);
}
