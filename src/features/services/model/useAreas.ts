import { useState } from 'react';

import { allAreas, type HubOffer } from '@/core/feature/area';
import { lastValue } from '@/core/feature/lastValue';
import type { ViewContext } from '@/core/format/viewContext';

/** What the areas give now: the same list until one of them gives something else. */
export function useAreas(ctx: ViewContext): readonly HubOffer[] {
  const [kept] = useState(() => lastValue((...offers: HubOffer[]) => offers));
  // the list never changes, so their hooks keep their order
  // oxlint-disable-next-line react/hooks
  return kept(...allAreas().flatMap(({ useHub: read }) => (read ? [read(ctx)] : [])));
}
