import { useCtx } from '@/core/feature/useCtx';
import { useHaptic } from '@/core/feature/useHaptic';
import { useNav } from '@/core/feature/useNav';
import { useSnapshot } from '@/core/feature/useSnapshot';
import type { ViewContext } from '@/core/format/viewContext';
import { newRequestGroups } from '@/features/requests/requestPicker';
import { type ServicesBootstrap, supportsType } from '@/features/requests/requestsBootstrap';
import { useRqMe } from '@/features/requests/useRqMe';

import { AREAS } from './areas';
import type { Area } from './hubRow';
import { hubVM } from './model/hubVM';
import { pinnedKeys, realPinsSource, savePins } from './shortcuts/pins';
import { keysOf, type ShortcutCard, type ShortcutSlot, slotsOf } from './shortcuts/slots';

export interface ShortcutGroup {
  readonly key: string;
  readonly title: string;
  readonly cards: readonly ShortcutCard[];
}

type Rq = ReturnType<typeof useRqMe>;

/** Every service of the hub, and every request with a form of its own. */
function catalogue(
  ctx: ViewContext,
  data: ServicesBootstrap,
  areas: readonly Area[],
  rq: Rq,
): readonly ShortcutGroup[] {
  const hub = hubVM(ctx, { data, withManager: 0, waiting: 0, failed: 0, areas });
  const { big = null, small = [] } = hub.bento ?? {};
  const used = [...(big ? [big.card] : []), ...small.map(({ card }) => card)];
  const shown = new Set([...used, ...hub.groups.flatMap(({ cards }) => cards)].map(({ key }) => key));
  const requests = newRequestGroups(ctx, {
    rq,
    roleCode: data.employee.role_code ?? '',
    servedCapabilities: data.served_capabilities,
    supports: (type) => supportsType(data, type),
    pinned: [],
  });
  const others = requests.flatMap(({ rows }) => rows).filter(({ key }) => !shown.has(key));
  return [
    { key: 'most_used', title: hub.mostUsed ?? '', cards: used },
    ...hub.groups,
    { key: 'new_requests', title: ctx.t('shortcuts.new_requests'), cards: others },
  ].filter(({ cards }) => cards.length > 0);
}

/** What the employee has put on Today; null while nobody knows. */
export function useHomeShortcuts() {
  const { snapshot, now, inert } = useSnapshot('shortcuts', realPinsSource(), null);
  const ctx = useCtx(now);
  const { open } = useNav(inert);
  const play = useHaptic(inert);
  const known = !snapshot.gated && snapshot.data;
  const rq = useRqMe(Boolean(known));
  // the list never changes, so their hooks keep their order
  const areas = AREAS.map((read) => read(ctx));
  const groups = known ? catalogue(ctx, known.services, areas, rq) : null;
  if (!known || !groups) return null;

  const cards = new Map(groups.flatMap((group) => group.cards.map((card) => [card.key, card] as const)));

  const keys = pinnedKeys(snapshot.local, snapshot.isUnsent, known.home);
  return {
    keys,
    cards: cards as ReadonlyMap<string, ShortcutCard>,
    slots: slotsOf(keys, cards),
    badges: { incoming: known.services.counts.approvals_waiting ?? 0 } as Readonly<Record<string, number | undefined>>,
    groups,
    open: (card: ShortcutCard): void => open(card.target),
    /** False when it could not be kept. */
    save(slots: readonly ShortcutSlot[]): boolean {
      try {
        // a service that is away for now keeps its place in the list
        savePins([...keysOf(slots), ...keys.filter((key) => !cards.has(key))], known.home);
        return true;
      } catch {
        play('warning');
        return false;
      }
    },
  };
}

export type HomeShortcutsView = NonNullable<ReturnType<typeof useHomeShortcuts>>;
