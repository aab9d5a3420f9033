import { useEffect, useRef } from 'react';

import { useHaptic } from '@/core/feature/useHaptic';
import { hapticFor } from '@/features/inbox/decisionActions';

import type { TodayScreenState } from '../model/screenState';

/** The hand feels how a decision ended that was on its way when the screen was in view. */
export function useDecisionHaptics(items: TodayScreenState['items'], inert: boolean): void {
  const play = useHaptic(inert);
  const last = useRef(items);
  useEffect(() => {
    for (const [ref, state] of items) {
      const before = last.current.get(ref);
      const kind = before ? hapticFor(before, state) : null;
      if (kind) play(kind);
    }
    last.current = items;
  }, [items, play]);
}
