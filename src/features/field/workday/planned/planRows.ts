import { listOf, recordOf, textOf } from '@/core/feature/parse';
import { listQueued } from '@/core/feature/queued';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

export const PLANNED = 'local_planned_visits';
export const PLAN_ENTITY = 'planned_visit';

/** The ids, the phone's or the server's, of the entries that a row is about. */
function entriesOf({ payload }: OutboxRow): string[] {
  const { id, client_uuid: uuid, rows } = recordOf(payload);
  return listOf([id, uuid, ...listOf(rows, (row) => recordOf(row)['client_uuid'])], textOf);
}

/** The rows about an entry that the server does not have yet, a refused one too. `ids` are the entry's names. */
export const openRowsAbout = (ids: readonly (string | null | undefined)[]): OutboxRow[] =>
  listQueued().filter(
    (row) => row.entity === PLAN_ENTITY && row.status !== 'done' && entriesOf(row).some((id) => ids.includes(id)),
  );
