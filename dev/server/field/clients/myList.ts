import type { State } from '../../area';
import { holdersOf } from '../../company/clients';
import { visitsOf } from '../../company/visits';
import type { Person } from '../../people';
import { dayAt } from '../../sampleTime';
import { fieldRoute } from '../fieldRoute';
import { invalid, isDone, listingFor, named, shownName } from './listing';

/** One page of somebody's list, by name. The counts take no notice of the search. What waits shows only to the holder. */
export function listPage(state: State, holder: Person, query: URLSearchParams, isHolder: boolean) {
  const group = query.get('group') ?? 'main';
  if (group !== 'main' && group !== 'older' && group !== 'overlap') invalid('group');
  const offset = Math.max(0, Number(query.get('offset')) || 0);
  const limit = Math.min(200, Math.max(1, Number(query.get('limit')) || 50));
  const { own, rowOf, clients: all } = listingFor(state, holder);
  const clients = isHolder ? all : all.filter(({ id }) => own.get(id)?.status === 'active');
  const inGroup = (name: string) => clients.filter(({ id }) => own.get(id)?.group === name);
  const shared = new Set(clients.filter(({ id }) => holdersOf(state, id).length > 1));
  const visits = visitsOf(state, { employees: [holder.id], from: dayAt(state, -89) }).filter(isDone);
  const found = named(group === 'overlap' ? [...shared] : inGroup(group), query.get('q')).toSorted(
    (a, b) => shownName(a).localeCompare(shownName(b), 'ar') || a.id.localeCompare(b.id),
  );
  const items = found.slice(offset, offset + limit).map((client) => {
    const row = rowOf(client);
    return {
      assignment_id: own.get(client.id)?.id,
      client_id: client.id,
      name: client.name,
      arabic_name: client.arabic_name,
      client_kind: client.kind,
      speciality_code: client.speciality,
      client_tag: client.class,
      area_name: row.area,
      district_ar: row.district_ar,
      area_ar: row.area_ar,
      area_en: row.area_en,
      last_visit_at: row.last_visit_at,
      visits_90d: visits.filter(({ client_id }) => client_id === client.id).length,
      grp: own.get(client.id)?.group,
      overlap: shared.has(client),
    };
  });
  const counts = { main: inGroup('main').length, older: inGroup('older').length, all: clients.length };
  return { counts: { ...counts, overlap: shared.size }, total: found.length, items, employee_id: holder.id };
}

export const myListRoute = fieldRoute('GET', '/field/my-list', ({ state, query, caller }) => ({
  body: { ...listPage(state, caller.person, query, true), can_decide: false },
}));
