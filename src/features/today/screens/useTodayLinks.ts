import { useState } from 'react';

import { allAreas, type EntryLinks } from '@/core/feature/area';
import { lastValue } from '@/core/feature/lastValue';

import { type TodayLinks, todayLinksFor } from '../model/todayLinks';

/** The same record until an area offers something else. */
export function useTodayLinks(): TodayLinks {
  const [kept] = useState(() => lastValue((...offers: EntryLinks[]) => todayLinksFor(Object.assign({}, ...offers))));
  // the list never changes, so their hooks keep their order
  // oxlint-disable-next-line react/hooks
  return kept(...allAreas().flatMap(({ useTodayLinks: read }) => (read ? [read()] : [])));
}
