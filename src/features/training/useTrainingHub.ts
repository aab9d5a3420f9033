import { useMemo } from 'react';

import { type EntryLinks, type HubOffer, item } from '@/core/feature/area';
import { useInView } from '@/core/feature/useInView';
import { usePathContext } from '@/core/feature/usePathRead';
import { counted } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';

import { dueDaysOf, HOME_READ } from './data/homeRead';
import { trainingSource } from './data/source';
import { TRAINING_PATH, trainingRefPath } from './links';

function useIsServed(): boolean {
  const context = usePathContext(trainingSource);
  return !context.gated && context.served.learn;
}

/** How many courses are due, and the nearest day. */
export function trainingTileMeta(ctx: ViewContext, home: unknown): string | null {
  const days = dueDaysOf(home);
  const date = dayMonth(ctx, days[0]);
  return date && counted(ctx, 'services.training_due_meta', days.length, { date });
}

export function useTrainingHub(ctx: ViewContext): HubOffer {
  const isServed = useIsServed();
  useInView(); // the home may have been read while it lay on top
  // from its last answer, without a request
  const meta = trainingTileMeta(ctx, isServed ? trainingSource.peek(HOME_READ)?.body : null);
  return useMemo(() => {
    const target = isServed ? TRAINING_PATH : null;
    const rows = item(ctx, { key: 'training', title: 'services.training', icon: 'award', tone: 'blue', target, meta });
    return { rows: { company: rows } };
  }, [ctx, isServed, meta]);
}

export function useTrainingTodayLinks(): EntryLinks {
  const isServed = useIsServed();
  return useMemo(() => ({ training: { ref: (ref) => trainingRefPath(ref, isServed) } }), [isServed]);
}
