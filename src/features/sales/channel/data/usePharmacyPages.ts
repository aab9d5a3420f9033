import { useMemo, useState } from 'react';

import { useSend } from '@/core/feature/useSend';

import { vendaroBiPaths } from '../../biPaths';
import type { BiSlice } from '../../biStore';
import { parseVendaroTab, type PharmaciesTabBody, VENDARO_TAB_SCHEMAS } from '../../channelTabs';
import { useBiStore } from '../../useBi';
import { useSalesSource } from '../../useSalesContext';
import { useSalesData } from '../../useSalesRead';

type Pages = ReadonlyMap<string, PharmaciesTabBody>;

/** The pages that follow from the first one, whose cursor is the empty text. A pharmacy that has moved between two is listed once. */
export function mergePharmacyPages(pages: Pages): { body: PharmaciesTabBody; next: string | null } | null {
  const first = pages.get('');
  if (!first) return null;
  const walked = new Set(['']);
  const rows = new Map<string, PharmaciesTabBody['rows'][number]>();
  let [page, next]: [PharmaciesTabBody | undefined, string | null] = [first, null];
  while (page) {
    for (const row of page.rows) if (!rows.has(row.pharmacy_key)) rows.set(row.pharmacy_key, row);
    // a cursor that leads back ends the list
    next = page.next_cursor && !walked.has(page.next_cursor) ? page.next_cursor : null;
    page = next ? pages.get(next) : undefined;
    walked.add(next ?? '');
  }
  return { body: { ...first, rows: [...rows.values()] }, next };
}

const PAGE_SIZE = 50;
const NONE: Pages = new Map();

/**
 * Later pages stay when the first one is read again, so who comes back from a call finds the place. But when another
 * pharmacy has moved up into the first, the one that had to leave it is on none of them. They are not stored.
 */
export function usePharmacyPages(slice: BiSlice, status: string | null) {
  const source = useSalesSource();
  const pathOf = (cursor?: string) => vendaroBiPaths.tab('pharmacies', slice, { status, cursor, limit: PAGE_SIZE });
  const path = pathOf();
  const read = useSalesData(path, VENDARO_TAB_SCHEMAS.pharmacies, { choice: useBiStore('vendaro') });
  const first = read.data;
  const keys = first?.rows.map((row) => row.pharmacy_key).toSorted();
  const after = [path, ...(keys ?? [])].join();
  const [held, setHeld] = useState({ after, pages: NONE, failed: false });
  const { pages, failed } = held.after === after || read.dimmed ? held : { pages: NONE, failed: false };
  const merged = useMemo(() => first && mergePharmacyPages(new Map([['', first], ...pages])), [first, pages]);
  const { busy, run } = useSend();
  const next = read.dimmed ? null : merged?.next;
  async function more(): Promise<void> {
    if (!next) return;
    const outcome = await run(() => source.load(pathOf(next), { cache: false }));
    if (!outcome) return;
    const page = outcome.kind === 'fresh' ? parseVendaroTab('pharmacies', outcome.body) : null;
    setHeld({ after, pages: page ? new Map([...pages, [next, page]]) : pages, failed: !page });
  }
  return { read: { ...read, data: merged?.body ?? null }, more: next ? more : null, busy, failed };
}
