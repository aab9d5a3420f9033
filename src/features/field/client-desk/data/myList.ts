import { useEffect, useMemo } from 'react';

import { appendNew } from '@/core/feature/appendNew';
import { usePagedRead } from '@/core/feature/useQueryRead';
import { DAY_MS } from '@/core/format/days';
import { normalizeSearch } from '@/core/format/search';
import { sumOf } from '@/core/format/sumOf';
import { clock } from '@/platform/clock/clock';

import { crmBff } from '../../base/crmBff';
import { orOffline } from '../../base/requestErrors';
import { MY_LIST_KEY } from '../../clientbook/clientKeys';
import {
  type ClientListPage,
  type ClientListRow,
  LIST_PAGE_SIZE,
  type ListGroup,
  myListPath,
  nextOffset,
  parseListPage,
} from '../../clientbook/clientListPage';
import { getFieldPack, ownClients, packAge } from '../../clientbook/fieldPack';
import type { PackClient } from '../../clientbook/packClient';

const MAIN_MS = 90 * DAY_MS;

class MyListBodyError extends Error {
  override name = 'MyListBodyError';
  override message = 'my_list_body';
}

type Page = ClientListPage & { readonly fromPhone?: true };

const rowOf = (client: PackClient, grp: ListGroup): ClientListRow => ({
  assignment_id: client.id,
  client_id: client.id,
  name: client.name,
  arabic_name: client.arabic_name,
  client_kind: client.kind ?? client.client_type,
  speciality_code: client.speciality_code,
  client_tag: client.class,
  area_name: client.area,
  district_ar: client.district_ar,
  area_ar: client.area_ar,
  area_en: client.area_en,
  last_visit_at: client.last_visit_at,
  visits_90d: 0,
  grp,
  overlap: false,
});

/** Null while the phone has no pack. */
export function offlineListPage(group: ListGroup, text: string, offset: number, now = clock.now()): Page | null {
  if (!getFieldPack()) return null;
  const groups: Record<ListGroup, PackClient[]> = { main: [], older: [] };
  for (const client of ownClients().values()) {
    const isMain = !client.last_visit_at || now - Date.parse(client.last_visit_at) <= MAIN_MS;
    groups[isMain ? 'main' : 'older'].push(client);
  }
  const wanted = normalizeSearch(text);
  const found = groups[group].filter(
    ({ name, arabic_name }) => !wanted || normalizeSearch(`${name} ${arabic_name ?? ''}`).includes(wanted),
  );
  const [main, older] = [groups.main.length, groups.older.length];
  return {
    counts: { main, older, all: main + older, overlap: 0 },
    total: found.length,
    items: found.slice(offset, offset + LIST_PAGE_SIZE).map((client) => rowOf(client, group)),
    canDecide: false,
    employeeId: null,
    fromPhone: true,
  };
}

function demandPage(body: unknown): Page {
  const page = parseListPage(body);
  if (!page) throw new MyListBodyError();
  return page;
}

export const fetchMyList = (group: ListGroup, text: string, offset: number): Promise<Page> =>
  orOffline(crmBff(myListPath({ group, text, offset })), demandPage, () => offlineListPage(group, text, offset));

export function useMyList(group: ListGroup, text: string) {
  const query = usePagedRead(
    {
      queryKey: [...MY_LIST_KEY, group, text.trim()],
      queryFn: ({ pageParam }) => fetchMyList(group, text, pageParam),
      initialPageParam: 0,
      getNextPageParam: (last, pages) =>
        nextOffset(
          sumOf(pages, ({ items }) => items.length),
          last.items.length,
          last.total,
        ),
      staleTime: 30_000,
      meta: { persist: false }, // without a network the pack answers
    },
    { isFromPhone: ({ pages }) => pages.some((page) => page.fromPhone) && packAge() },
  );
  const { data, refetch } = query;
  const fromPhone = data?.pages.filter((page) => page.fromPhone).length ?? 0;
  const isMixed = fromPhone > 0 && fromPhone !== data?.pages.length;
  // the phone's order is not the server's: pages of both would leave clients out
  useEffect(() => {
    if (isMixed) void refetch();
  }, [isMixed, refetch]);
  const rows = useMemo(
    () => appendNew([], data?.pages.flatMap(({ items }) => items) ?? [], ({ client_id }) => client_id),
    [data],
  );
  return { query, rows, counts: data?.pages[0]?.counts ?? null, isFromPhone: fromPhone > 0 };
}
