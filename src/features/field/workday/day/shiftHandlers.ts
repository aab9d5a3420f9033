import { numberOf, recordOf, textOf } from '@/core/feature/parse';
import { getQueued } from '@/core/feature/queued';
import { getDeviceId } from '@/core/session/device';
import { getLocal, listLocal, upsertLocal } from '@/core/sync/outbox/localRows';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { crmBff, crmPost } from '../../base/crmBff';
import type { FieldHandler } from '../../base/fieldQueue';
import { getCurrentShiftIds, setCurrentShiftServerId } from '../route/trackedRep';
import { pruneSyncedLocalRows } from '../store/fieldRows';
import { invalidateShiftQueries } from './currentShift';
import { type LocalShift, newShift, SHIFTS } from './localShifts';

export const sendShiftStart: FieldHandler = async (payload, { row: { client_uuid: uuid, created_at }, ownerId }) => {
  const { started_at: at = null, lat = null, lng = null, accuracy = null, device_id: deviceId } = payload;
  const body = { client_uuid: uuid, at, lat, lng, accuracy_m: accuracy, device_id: deviceId ?? getDeviceId() };
  const answer = recordOf(await crmPost('/field/day/start', body));
  const day = recordOf(answer['day']);
  const serverId = textOf(day['id']);
  if (!serverId) return { ok: false, error: 'crm_start_shift_empty_response' };

  const local = getLocal<LocalShift>(SHIFTS, uuid);
  let data = local?.data;
  if (answer['already_open'] === true) {
    data ??= newShift(uuid, created_at, { lat: numberOf(lat), lng: numberOf(lng) });
    const startedAt = textOf(day['started_at']) ?? data.started_at;
    data = { ...data, started_at: startedAt, server_client_uuid: null, legacy_no_uuid: true };
  }
  // a day that has ended meanwhile is sent when its end is
  if (data) upsertLocal(SHIFTS, uuid, data, local?.data.ended_at ? local.sync_status : 'synced', serverId, ownerId);
  if (getCurrentShiftIds(ownerId).shiftUuid === uuid) setCurrentShiftServerId(serverId, ownerId);
  invalidateShiftQueries();
  return { ok: true, serverId };
};

/** An end that had failed comes back after the next day has begun. The server would end that one. */
function isOutdated(end: OutboxRow, endedAt: string): boolean {
  return listLocal<LocalShift>(SHIFTS).some(({ id, server_id: serverId, data }) => {
    if (id === end.client_uuid || !serverId) return false;
    const start = data.start_op_id ? getQueued(data.start_op_id) : null;
    // by the queue where it can tell: the phone's clock may have been set
    return start ? start.seq > end.seq : Date.parse(data.started_at) > Date.parse(endedAt);
  });
}

/** Another phone has begun a day since, and the server would end that one. */
async function runsElsewhere(serverId: string | null | undefined): Promise<boolean> {
  if (!serverId) return false;
  const open = textOf(recordOf(recordOf(await crmBff('/field/day'))['open'])['id']);
  return open !== null && open !== serverId;
}

export const sendShiftEnd: FieldHandler = async ({ ended_at: at = null, lat = null, lng = null }, { row, ownerId }) => {
  const stored = () => getLocal<LocalShift>(SHIFTS, row.client_uuid);
  const isOver = isOutdated(row, textOf(at) ?? row.created_at) || (await runsElsewhere(stored()?.server_id));
  if (!isOver) await crmPost('/field/day/end', { at, lat, lng });
  const local = stored();
  if (local) upsertLocal(SHIFTS, local.id, local.data, 'synced', null, ownerId);
  pruneSyncedLocalRows(SHIFTS, ownerId);
  invalidateShiftQueries();
  return { ok: true };
};
