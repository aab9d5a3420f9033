import { isRecord, type JsonRecord, listOf, recordOf, textOf } from '@/core/feature/parse';
import { upsertLocal } from '@/core/sync/outbox/localRows';

import { type FieldHandler, refusedForGood } from '../../base/fieldQueue';
import { deleteRows, insertRows, patchRow, readRows } from '../../base/hosted';
import { invalidate } from '../../base/invalidate';
import { MY_DAY_KEYS } from '../myDayKeys';
import { findLocal } from '../store/fieldRows';
import { openRowsAbout, PLANNED } from './planRows';

const TABLE = 'crm_planned_visits';

let tenantId: string | null = null;

async function readTenantId(): Promise<string> {
  tenantId ??= textOf((await readRows('tenants', { select: 'id', limit: 1 }))[0]?.['id']);
  if (!tenantId) throw new Error('tenant_not_found');
  return tenantId;
}

/** The entry is sent, unless a later change of it still waits. */
function confirm(id: string, serverId: string | null, { row, ownerId }: Parameters<FieldHandler>[1]): void {
  const local = findLocal(PLANNED, id);
  if (!local) return;
  const isBehind = openRowsAbout([local.id, local.server_id]).some(({ seq }) => seq > row.seq);
  upsertLocal(PLANNED, local.id, local.data, isBehind ? 'pending' : 'synced', serverId, ownerId);
}

function done() {
  invalidate('planned-visits', MY_DAY_KEYS.plan);
  return { ok: true } as const;
}

export const sendPlanUpsert: FieldHandler = async ({ rows }, about) => {
  const entries = listOf(rows, recordOf).filter((row) => row['client_uuid'] && row['client_id'] && row['planned_date']);
  if (entries.length === 0) return refusedForGood('planned_upsert_payload_invalid');
  const whose = { tenant_id: await readTenantId(), rep_id: about.ownerId };
  const toRow = ({ client_uuid: uuid, ...entry }: JsonRecord) => ({ ...entry, ...whose, client_uuid_offline: uuid });
  for (const stored of await insertRows(TABLE, entries.map(toRow), 'client_uuid_offline')) {
    const uuid = textOf(stored['client_uuid_offline']);
    if (uuid) confirm(uuid, textOf(stored['id']), about);
  }
  return done();
};

export const sendPlanPatch: FieldHandler = async ({ id, patch }, about) => {
  const serverId = textOf(id);
  if (!serverId || !isRecord(patch)) return refusedForGood('planned_patch_payload_invalid');
  await patchRow(TABLE, serverId, patch);
  confirm(serverId, serverId, about);
  return done();
};

export const sendPlanDelete: FieldHandler = async (payload) => {
  const [id, uuid] = [textOf(payload['id']), textOf(payload['client_uuid'])];
  if (!id && !uuid) return refusedForGood('planned_delete_payload_invalid');
  await deleteRows(TABLE, id ? { id: `eq.${id}` } : { client_uuid_offline: `eq.${uuid}` });
  return done();
};
