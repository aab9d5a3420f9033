import type { PropsWithChildren } from 'react';

import { useCollectMe } from './data/useCollectMe';
import { CollectorDay } from './day/CollectorDay';

/** Fills the place that My Day keeps: a pharmacy collector who works alone has a day of his own. */
export function OwnDay({ children }: PropsWithChildren) {
  const me = useCollectMe().data;
  return me?.own_kind === 'pharmacy' && me.team_count === 0 ? <CollectorDay /> : children;
}
