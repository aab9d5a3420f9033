import { quietly } from '@/core/async/quietly';
import { listOf, textOf } from '@/core/feature/parse';

import { readRows } from '../../base/hosted';
import { transientKind } from '../../base/requestErrors';
import { type CrmVisit, isWritten, localVisitToDetail, parseCrmVisit, VISIT_WITH_CLIENT } from '../crmVisit';
import { adoptServerEnd, getLocalVisit, getOpenLocalVisit, type LocalVisitRow } from '../localVisits';

const readVisits = (filters: Readonly<Record<string, string | number | null>>) =>
  readRows('crm_visits', { select: VISIT_WITH_CLIENT, order: 'started_at.desc', ...filters });

/** The phone's copy, until the server has all of it. */
export async function fetchVisit(visitId: string): Promise<CrmVisit> {
  const local = getLocalVisit(visitId);
  const isHandedOver = local?.data.ended_at && local.sync_status === 'synced' && local.server_id;
  if (local && !isHandedOver) return localVisitToDetail(local);
  try {
    const [row] = await readVisits({ id: `eq.${local?.server_id ?? visitId}` });
    const visit = parseCrmVisit(row);
    if (!visit) throw new Error('not_found');
    return visit;
  } catch (error) {
    if (local) return localVisitToDetail(local);
    throw error;
  }
}

function openHere(): CrmVisit | null {
  const open = getOpenLocalVisit();
  return open && localVisitToDetail(open);
}

/** By a person. One that the server has closed by itself is still to be ended here. */
async function closeIfEndedElsewhere(open: LocalVisitRow): Promise<void> {
  if (!open.server_id) return;
  const [row] = await readVisits({ id: `eq.${open.server_id}`, status: 'eq.completed' });
  const [ended, now] = [parseCrmVisit(row), getOpenLocalVisit()];
  if (ended?.ended_at && isWritten(ended) && now?.id === open.id) adoptServerEnd(now, ended);
}

/** The phone's, else one that was opened on another phone. `shown` is the last answer. */
export async function fetchOpenVisit(repId: string, shown?: CrmVisit | null): Promise<CrmVisit | null> {
  const open = getOpenLocalVisit();
  if (open) {
    void quietly(() => closeIfEndedElsewhere(open)); // a slow line must not hide the visit
    return localVisitToDetail(open);
  }
  // the phone's own are over, also when the server has not heard so
  const isOwn = (id: unknown) => getLocalVisit(textOf(id) ?? '') !== null;
  try {
    const rows = await readVisits({ rep_id: `eq.${repId}`, status: 'eq.in-progress', limit: 10 });
    return openHere() ?? parseCrmVisit(rows.find((row) => !isOwn(row['id']) && !isOwn(row['client_uuid_offline'])));
  } catch (error) {
    if (!transientKind(error)) throw error;
    return openHere() ?? (shown && !isOwn(shown.id) ? shown : null);
  }
}

export interface FeedFilters {
  readonly limit?: number;
  readonly repId?: string | null | undefined;
  /** Bounds of the start, as instants. */
  readonly from?: string;
  readonly to?: string;
  readonly status?: string;
  /** "inside" or "outside", at the end of the visit. */
  readonly geofence?: string;
}

export async function fetchVisitsFeed({ limit = 50, repId, from, to, status, geofence }: FeedFilters) {
  const inside = geofence === 'inside' || geofence === 'outside' ? geofence === 'inside' : null;
  const rows = await readVisits({
    limit,
    rep_id: repId ? `eq.${repId}` : null,
    started_at: from ? `gte.${from}` : to ? `lte.${to}` : null,
    // a column can be named only once
    and: from && to ? `(started_at.lte.${JSON.stringify(to)})` : null,
    status: status && status !== 'all' ? `eq.${status}` : null,
    end_in_geofence: inside === null ? null : `eq.${inside}`,
  });
  return listOf(rows, parseCrmVisit);
}
