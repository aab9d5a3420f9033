import { useMemo, useState } from 'react';

import { lastValue } from '@/core/feature/lastValue';

import { useFieldSource } from '../../reading/fieldSource';
import type { Base } from '../../reading/useBase';
import { type ListQuery, NO_FILTERS, pharmacyListPath, type PharmacyListFilters, tagsServed } from './filters';
import { appendPage, parsePharmacyList } from './pharmacyRecords';
import { usePagedRead } from './usePages';

/**
 * The pharmacies for the filters, page by page. A choice that cannot be read without a connection is made on the phone,
 * among the pharmacies that were stored without any filter; `current` is false then.
 */
export function usePharmacyList({ boot, served, level }: Base, filters: PharmacyListFilters, self: string | null) {
  const source = useFieldSource();
  const [server, setServer] = useState(true);
  const [gaveUpFor, giveUpFor] = useState<PharmacyListFilters | null>(null);
  const tags = tagsServed(boot);
  const pathOf = (more?: Partial<ListQuery>) => pharmacyListPath({ server, filters, level, self, tags, ...more });
  const { read, pages, body } = usePagedRead(
    served.pharmacies ? (cursor) => pathOf({ cursor }) : null,
    parsePharmacyList,
    appendPage,
  );
  const { data, dimmed, status } = read;
  // two answers may disagree on who filters, for example after an update of the server: for the same choice the mode
  // is left once, or each answer would call for the other's path for ever. The server's path is right in either mode
  if (data && !dimmed && data.server !== server && (data.server || gaveUpFor !== filters)) {
    setServer(data.server);
    if (!data.server) giveUpFor(filters);
  }

  // a row does not name its brands
  const unfiltered = status === 'offline_empty' && filters.brand === null ? pathOf({ filters: NO_FILTERS }) : null;
  const stored = useMemo(() => (unfiltered ? source.peek(unfiltered) : null), [source, unfiltered]);
  const [parse] = useState(() => lastValue(parsePharmacyList));
  const held = stored && parse(stored.body);

  if (!held) return { read, tags, current: true, pages, body };
  const shown = { ...read, status: 'ready', receivedAt: stored.receivedAt, stale: true } as const;
  return { read: shown, tags, current: false, pages, body: held };
}
