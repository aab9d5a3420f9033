import { baghdadDay } from '@/core/format/days';
import { getDeviceId } from '@/core/session/device';
import { getDb } from '@/core/storage/offlineDb';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { getLocal, type LocalRow, upsertLocal } from '@/core/sync/outbox/localRows';
import { newUuid } from '@/core/sync/outbox/outbox';
import { clock } from '@/platform/clock/clock';

import { queueFieldRow } from '../../base/fieldQueue';
import { clearCurrentShift, getCurrentShiftIds, setCurrentShiftUuid } from '../route/trackedRep';
import { findLocal, findOpenLocal, nowIso } from '../store/fieldRows';

export const SHIFTS = 'local_shifts';

/** A work day as the phone keeps it. */
export interface LocalShift {
  readonly client_uuid: string;
  readonly started_at: string;
  readonly ended_at: string | null;
  readonly start_lat: number | null;
  readonly start_lng: number | null;
  readonly start_accuracy_m: number | null;
  readonly end_lat: number | null;
  readonly end_lng: number | null;
  readonly device_id: string;
  /** Absent for a day that was started on another phone. */
  readonly start_op_id?: string;
  readonly server_client_uuid?: string | null;
  readonly legacy_no_uuid?: boolean;
}
export type LocalShiftRow = LocalRow<LocalShift>;

interface Where {
  readonly lat: number | null;
  readonly lng: number | null;
  readonly accuracy?: number | null;
}
export const NOWHERE: Where = { lat: null, lng: null };

export const newShift = (uuid: string, startedAt: string, { lat, lng, accuracy = null }: Where): LocalShift => ({
  client_uuid: uuid,
  started_at: startedAt,
  ended_at: null,
  start_lat: lat,
  start_lng: lng,
  start_accuracy_m: accuracy,
  end_lat: null,
  end_lng: null,
  device_id: getDeviceId(),
});

export const findLocalShift = (idOrServerId: string): LocalShiftRow | null => findLocal(SHIFTS, idOrServerId);
export const getOpenLocalShift = (): LocalShiftRow | null => findOpenLocal(SHIFTS);

/** By Baghdad's calendar, as the automatic end: a phone set to another zone has its midnight in the middle of the day. */
const isToday = ({ data }: LocalShiftRow): boolean => baghdadDay(data.started_at) === baghdadDay(clock.now());

export function getOpenLocalShiftToday(): LocalShiftRow | null {
  const open = getOpenLocalShift();
  return open && isToday(open) ? open : null;
}

/** Throws when the phone's rows have no owner, so that nothing is queued for a day that was not kept. */
function save(data: LocalShift, status: LocalShiftRow['sync_status'], serverId?: string): LocalShiftRow {
  upsertLocal(SHIFTS, data.client_uuid, data, status, serverId);
  const row = getLocal<LocalShift>(SHIFTS, data.client_uuid);
  if (!row) throw new Error('no_owner');
  return row;
}

/** Null for an unknown day. One that has ended stays as it is. */
export function endShiftLocal(shiftUuid: string, { lat, lng }: Where): LocalShiftRow | null {
  const row = getLocal<LocalShift>(SHIFTS, shiftUuid);
  if (!row || row.data.ended_at) return row;
  const endedAt = nowIso();
  const ended = getDb().transaction(() => {
    queueFieldRow({
      entity: 'shift',
      operation: 'crm_end_shift',
      clientUuid: row.id,
      payload: { lat, lng, ended_at: endedAt },
      dependsOn: [row.data.start_op_id],
    });
    return save({ ...row.data, ended_at: endedAt, end_lat: lat, end_lng: lng }, 'pending');
  });
  if (getCurrentShiftIds(getOfflineOwner()).shiftUuid === row.id) clearCurrentShift();
  return ended;
}

/** Today's open day, or a new one. A day that was left open on an earlier date is ended first. */
export function startShiftLocal(where: Where): LocalShiftRow {
  const open = getOpenLocalShift();
  if (open && isToday(open)) return open;
  const row = getDb().transaction(() => {
    if (open) endShiftLocal(open.id, NOWHERE);
    const day = newShift(newUuid(), nowIso(), where);
    const { start_lat: lat, start_lng: lng, start_accuracy_m: accuracy, started_at, device_id } = day;
    const start = queueFieldRow({
      entity: 'shift',
      operation: 'crm_start_shift',
      clientUuid: day.client_uuid,
      payload: { lat, lng, accuracy, started_at, device_id },
    });
    return save({ ...day, start_op_id: start.id }, 'pending');
  });
  setCurrentShiftUuid(row.id);
  return row;
}

/** Gives a day that only the server knows a row on the phone, so that it can be ended without a network. */
export function adoptServerShiftRow(day: {
  readonly id: string;
  readonly started_at: string;
  readonly start_lat?: number | null;
  readonly start_lng?: number | null;
  readonly client_uuid_offline?: string | null;
}): LocalShiftRow {
  const known = findLocalShift(day.id);
  if (known) return known;
  const uuid = day.client_uuid_offline ?? null;
  const data = newShift(uuid ?? newUuid(), day.started_at, { lat: day.start_lat ?? null, lng: day.start_lng ?? null });
  return save({ ...data, server_client_uuid: uuid, legacy_no_uuid: uuid === null }, 'synced', day.id);
}
