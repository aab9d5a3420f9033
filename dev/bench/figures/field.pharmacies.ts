/*
 * Times the view model of a pharmacy list twice per run: first over 2,000 freshly parsed rows,
 * then over the same rows with a page of 50 appended. The second time is meant to follow the first
 * on the same held body, so the order of the two calls matters.
 */
import { viewContext } from '@/core/format/viewContext';
import { NO_FILTERS } from '@/features/field/pharmacies/data/filters';
import { appendPage, parsePharmacyList } from '@/features/field/pharmacies/data/pharmacyRecords';
import { pharmaciesVM } from '@/features/field/pharmacies/model/pharmaciesVM';
import { installAreas } from '@/shell/areas';

import { type Figure, median, pair, timeOf } from '../measure';

const via = { employee_id: 'sara', name: { ar: 'سارة حسن', en: 'Sara Hassan' } };
const rowOf = (n: number) => ({
  pharmacy_id: `p${n}`,
  employee_id: 'sara',
  name: { ar: `صيدلية ${n}`, en: `Pharmacy ${n}` },
  region: 'المنصور',
  tag: 'customer',
  share_pct: n % 100,
  days_since_order: n % 90,
  last_order: { at: '2026-06-10', pieces: 12, via },
  last_visit: { at: '2026-06-12T08:00:00Z', ...via },
});
/**
 * Makes rows from up to but not including to. The summary says 2,050 for both parts, as a server
 * would give the full total with each page.
 */
const listOf = (from: number, to: number) =>
  parsePharmacyList({
    mode: 'server',
    rows: Array.from({ length: to - from }, (_, n) => rowOf(from + n)),
    summary: { tags: { all: 2050, customer: 2050 } },
  })!;

/** The list of 2,000 pharmacies made afresh, and again with one more page. */
export function figures(): Figure[] {
  installAreas();
  const ctx = viewContext(Date.parse('2026-06-30T10:00:00Z'), 'ar');
  const target = (id: string) => `/field/pharmacy/${id}`;
  const options = {
    manager: false,
    level: null,
    server: null,
    serverMode: true,
    rows: [],
    people: new Map(),
    team: null,
  };
  const input = { filters: NO_FILTERS, tags: true, current: true, query: '', self: 'sara', target, options };
  const [afresh, again]: [number[], number[]] = [[], []];
  for (let run = 0; run < 9; run++) {
    // Parsed anew each run and outside the timers, so a run does not start with row objects an
    // earlier one has seen.
    const [held, page] = [listOf(0, 2000), listOf(2000, 2050)];
    afresh.push(timeOf(() => void pharmaciesVM(ctx, { ...input, body: held })));
    // Joining the page is part of this time.
    again.push(timeOf(() => void pharmaciesVM(ctx, { ...input, body: appendPage(held, page) })));
  }
  // The first four of nine runs are warm-up; the median is over five.
  return pair(
    'ms',
    ['2,000 pharmacies, made afresh', 'again, with one more page'],
    [median(afresh.slice(4)), median(again.slice(4))],
  );
}
