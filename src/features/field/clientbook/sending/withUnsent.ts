import { type JsonRecord, recordOf, recordsOf, textOf } from '@/core/feature/parse';
import { listQueued } from '@/core/feature/queued';
import { isUnseen } from '@/core/feature/writePorts';
import { queryClient } from '@/core/storage/queryCache';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { clientApi } from '../../base/crmBff';
import { isUnsent } from '../../base/fieldQueue';
import { signedInName } from '../../base/fieldUser';
import { profileKey } from '../clientKeys';
import type { ClientNote, ClientProfile } from '../clientProfile';
import { packClient } from '../fieldPack';

const LOCAL = 'local:';
/** The mark of a row that has gone, while the answer is older. */
const SENT = 'sent:';
export const isQueuedNote = ({ id }: Pick<ClientNote, 'id'>): boolean => id.startsWith(LOCAL);

function noteOf({ client_uuid: uuid, created_at: at, payload, status }: OutboxRow): ClientNote {
  const isSent = status === 'done';
  return {
    id: (isSent ? SENT : LOCAL) + uuid,
    body: textOf(recordOf(recordOf(payload)['body'])['body']) ?? '',
    at,
    by: (isSent && signedInName()) || '',
    mine: !isSent,
    brand: null,
  };
}

export function newestAttrs(attrs: JsonRecord, ...others: readonly (JsonRecord | null | undefined)[]): JsonRecord {
  const changedAt = (each: JsonRecord) => textOf(each['updated_at']) ?? '';
  return others.reduce<JsonRecord>((a, b) => (b && changedAt(b) > changedAt(a) ? b : a), attrs);
}

/** Lays over any answer what the employee has written and it does not have yet. */
export function withUnsent<Profile extends ClientProfile>(id: string, profile: Profile): Profile {
  let { attrs, adoption } = profile;
  const { offline } = profile;
  const notes = profile.notes.filter((note) => !isQueuedNote(note) && !note.id.startsWith(SENT));
  const isMissing = (row: OutboxRow) => isUnsent(row) || (offline !== undefined && isUnseen(row, offline.saved_at));
  for (const row of listQueued().filter(isMissing)) {
    const { path, clientId, rows } = recordOf(row.payload);
    if (path === clientApi(id, 'notes')) notes.unshift(noteOf(row));
    // the edited answers lie in the pack, and of a client that is not in there on the screen alone
    if (path === clientApi(id, 'profile') && profile.can_edit_direct) {
      const shown = queryClient.getQueryData<ClientProfile>(profileKey(id));
      attrs = newestAttrs(attrs, packClient(id)?.attrs, shown?.attrs);
    }
    if (row.operation === 'upsert_adoption' && clientId === id) {
      const stages = recordsOf(rows, recordOf);
      adoption = adoption.map((shown) =>
        Object.assign(
          {},
          shown,
          stages.find(({ brand_id: brand }) => brand === shown.brand_id),
        ),
      );
    }
  }
  return { ...profile, attrs, adoption, notes };
}
