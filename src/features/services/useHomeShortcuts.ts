import { useMemo } from 'react';

import type { HubOffer } from '@/core/feature/area';
import { useCtx } from '@/core/feature/useCtx';
import { useHaptic } from '@/core/feature/useHaptic';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { useSnapshot } from '@/core/feature/useSnapshot';
import { useEntitlement } from '@/core/session/entitlements';
import { decidedHere } from '@/features/inbox/decidedHere';
import { useRqMe } from '@/features/requests/useRqMe';

import { lessDecided } from './model/lessDecided';
import { useAreas } from './model/useAreas';
import { catalogue, type ShortcutGroup } from './shortcuts/catalogue';
import { pinnedKeys, realPinsSource, savePins } from './shortcuts/pins';
import { keysOf, type ShortcutCard, type ShortcutSlot, slotsOf } from './slots';

export interface HomeShortcutsView {
  /** False while nobody knows what stands in the slots. */
  readonly ready: boolean;
  readonly slots: readonly ShortcutSlot[];
  /** What waits behind a card, by its key. */
  readonly badges: Readonly<Record<string, { readonly count: number } | undefined>>;
  /** All that can be chosen: as the picker lists it, and by key. */
  readonly groups: readonly ShortcutGroup[];
  readonly cards: ReadonlyMap<string, ShortcutCard>;
  readonly open: (card: ShortcutCard) => void;
  /** False when it could not be kept. */
  readonly save: (slots: readonly ShortcutSlot[]) => boolean;
}

const NOT_READY: HomeShortcutsView = {
  ready: false,
  slots: [],
  badges: {},
  groups: [],
  cards: new Map(),
  open: () => undefined,
  save: () => false,
};

/** What the employee has put on Today. */
export const useHomeShortcuts = (): HomeShortcutsView => useShortcutsAmong(useAreas(useCtx(useNow())));

/** The same without asking the areas: a shortcut into one that is not among `areas` keeps its slot, empty. */
export function useShortcutsAmong(areas: readonly HubOffer[]): HomeShortcutsView {
  const { snapshot, now, inert } = useSnapshot('shortcuts', realPinsSource(), null);
  const ctx = useCtx(now);
  const nav = useNav(inert);
  const play = useHaptic(inert);
  const crm = useEntitlement('crm');
  const known = snapshot.gated ? null : snapshot.data;
  const keys = known && !snapshot.gated ? pinnedKeys(snapshot.local, snapshot.isUnsent, known.home) : null;
  const rq = useRqMe(known !== null);
  const decided = known ? decidedHere() : 0;

  return useMemo(() => {
    if (!known || !keys) return NOT_READY;
    const { home } = known;
    const data = lessDecided(known.services, decided);
    const { groups, cards } = catalogue(ctx, { data, areas, crm, rq });
    // a service that is away for now keeps its slot until something else takes it
    const away = keys.map((key) => (cards.has(key) ? '' : key));
    return {
      ready: true,
      slots: slotsOf(keys, cards),
      badges: { incoming: { count: data.counts.approvals_waiting ?? 0 } },
      groups,
      cards,
      open: ({ target }) => nav.open(target),
      save(slots) {
        try {
          savePins(
            keysOf(slots).map((key, at) => key || (away[at] ?? '')),
            home,
          );
          return true;
        } catch {
          play('warning');
          return false;
        }
      },
    };
  }, [ctx, known, keys, areas, crm, rq, decided, nav, play]);
}
