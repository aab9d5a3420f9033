import { numberOf, recordOf, textOf } from '@/core/feature/parse';

import type { LocalShiftRow } from './localShifts';

/** A work day as screens see it. */
export interface ShiftRow {
  /** The phone's until the server has confirmed the start, then the server's. */
  readonly id: string;
  readonly rep_id: string;
  readonly started_at: string;
  readonly ended_at: string | null;
  readonly start_lat: number | null;
  readonly start_lng: number | null;
  readonly end_lat: number | null;
  readonly end_lng: number | null;
  readonly total_distance_km: number | null;
  readonly total_pings: number | null;
  readonly total_stops: number | null;
  readonly device_id: string | null;
  readonly app_version: string | null;
  readonly client_uuid_offline: string | null;
  readonly pending_sync?: boolean;
}

export const localShiftToRow = ({ id, server_id, sync_status, data }: LocalShiftRow, repId: string): ShiftRow => ({
  id: server_id ?? id,
  rep_id: repId,
  started_at: data.started_at,
  ended_at: data.ended_at,
  start_lat: data.start_lat,
  start_lng: data.start_lng,
  end_lat: data.end_lat,
  end_lng: data.end_lng,
  total_distance_km: 0,
  total_pings: 0,
  total_stops: 0,
  device_id: data.device_id,
  app_version: null,
  client_uuid_offline: data.client_uuid,
  pending_sync: sync_status !== 'synced',
});

export function serverShiftToRow(value: unknown, repId: string): ShiftRow | null {
  const day = recordOf(value);
  const [id, startedAt] = [textOf(day['id']), textOf(day['started_at'])];
  if (!id || !startedAt) return null;
  return {
    id,
    rep_id: repId,
    started_at: startedAt,
    ended_at: textOf(day['ended_at']),
    start_lat: null,
    start_lng: null,
    end_lat: null,
    end_lng: null,
    total_distance_km: numberOf(day['total_distance_km']),
    total_pings: numberOf(day['total_pings']),
    total_stops: null,
    device_id: null,
    app_version: null,
    client_uuid_offline: null,
  };
}
