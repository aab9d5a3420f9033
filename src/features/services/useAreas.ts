import { useState } from 'react';

import { lastValue } from '@/core/feature/lastValue';
import type { ViewContext } from '@/core/format/viewContext';

import type { Area, UseArea } from './area';

/** What the areas give now: the same list until one of them gives something else. */
export function useAreas(ctx: ViewContext, list: readonly UseArea[]): readonly Area[] {
  const [kept] = useState(() => lastValue((...areas: Area[]) => areas));
  // the list never changes, so their hooks keep their order
  return kept(...list.map((read) => read(ctx)));
}
