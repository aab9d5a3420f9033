import type { HubOffer } from '@/core/feature/area';
import type { ViewContext } from '@/core/format/viewContext';
import { newRequestGroups } from '@/features/requests/requestPicker';
import { type ServicesBootstrap, supportsType } from '@/features/requests/requestsBootstrap';
import type { useRqMe } from '@/features/requests/useRqMe';

import { hubPage } from '../hubPage';
import type { ShortcutCard } from '../slots';

export interface ShortcutGroup {
  readonly key: string;
  readonly title: string;
  readonly cards: readonly ShortcutCard[];
}

interface Given {
  readonly data: ServicesBootstrap;
  readonly areas: readonly HubOffer[];
  readonly crm: boolean;
  readonly rq: ReturnType<typeof useRqMe>;
}

/** Every service of the tab, and every request with a form of its own: each once. */
export function catalogue(ctx: ViewContext, { rq, ...given }: Given) {
  const { data } = given;
  const { mostUsed, groups } = hubPage(ctx, given).base;
  const requests = newRequestGroups(ctx, {
    rq,
    roleCode: data.employee.role_code ?? '',
    servedCapabilities: data.served_capabilities,
    supports: (type) => supportsType(data, type),
    pinned: [],
  });
  const offered = [
    ...(mostUsed ? [{ key: 'most_used', title: mostUsed.title, rows: mostUsed.tiles }] : []),
    ...groups,
    { key: 'new_requests', title: ctx.t('shortcuts.new_requests'), rows: requests.flatMap(({ rows }) => rows) },
  ];
  const cards = new Map<string, ShortcutCard>();
  const listed = offered.flatMap(({ key, title, rows }): ShortcutGroup[] => {
    const fresh = rows.filter((row) => !cards.has(row.key));
    for (const row of fresh) cards.set(row.key, row);
    return fresh.length > 0 ? [{ key, title, cards: fresh }] : [];
  });
  return { groups: listed, cards };
}
