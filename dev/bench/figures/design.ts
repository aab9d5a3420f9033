/*
 * Times the design home screen and the product search, each on a short and a long list, with all
 * data made in memory. Every case runs through usual, which keeps the median of the later runs.
 * Parsing the server body is part of the home figure, while building the body or the products is
 * not.
 */
import { viewContext } from '@/core/format/viewContext';
import { parseRequests } from '@/features/design/desk/requestSchemas';
import { pickerSheetVM } from '@/features/design/form/productSearch';
import { homeItems } from '@/features/design/home/homeItems';
import { installAreas } from '@/shell/areas';

import { type Figure, median, pair, timeOf } from '../measure';

const name = { ar: 'كارديفا', en: 'Cardeva' };
/**
 * Requests 0 to 49 are in design and the rest closed, so the list of 1,000 has the same 50 in
 * design plus 950 closed ones. Each is created an hour before the one before it.
 */
const requestOf = (n: number) => ({
  id: `r${n}`,
  title: `بوستر للصيدليات ${n}`,
  request_no: `D-${n}`,
  status: n < 50 ? 'in_design' : 'closed',
  category: { code: 'poster_banner', label: name },
  brand: { id: 'b', name },
  requested_by: { id: 'e', name },
  requested_by_date: '2026-03-05',
  confirmed_by_date: '2026-03-06',
  created_at: new Date(1_770_000_000_000 - n * 3_600_000).toISOString(),
});
const REST = {
  overview: null,
  campaigns: null,
  boosts: null,
  statuses: {},
  local: [],
  namesOf: () => ({}),
  viewerId: 'e',
  kind: 'all',
  doneAll: false,
  mayFile: true,
} as const;

/** From the server's answer to the texts of the rows; and one letter typed into the product search. */
export async function figures(): Promise<Figure[]> {
  installAreas();
  const ctx = viewContext(Date.now());
  // Sixty runs, of which the first 20 are dropped as warm-up.
  const usual = (work: () => unknown) => median(Array.from({ length: 60 }, () => timeOf(work)).slice(20));
  const lists = [50, 1000].map((length) => {
    const body = { items: Array.from({ length }, (_, n) => requestOf(n)) };
    return usual(() => homeItems(ctx, { ...REST, list: parseRequests(body)?.items ?? null }));
  });
  const searches = [200, 2000].map((length) => {
    const products = Array.from({ length }, (_, n) => ({
      id: `p${n}`,
      name: { ar: `أقراص كارديفا ${n}`, en: `Cardeva tablets ${n}` },
    }));
    return usual(() => pickerSheetVM(ctx, products, [], 'كارديفا 19'));
  });
  return [
    ...pair('ms', ['the home with 50 requests', 'the home with 1,000 requests'], lists),
    ...pair('ms', ['search 200 products', 'search 2,000 products'], searches),
  ];
}
