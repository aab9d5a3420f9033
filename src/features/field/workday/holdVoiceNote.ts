import { deleteMedia } from '@/core/storage/media';
import { getDb } from '@/core/storage/offlineDb';
import { isoTime } from '@/core/storage/vault';
import { upsertLocal } from '@/core/sync/outbox/localRows';
import { deleteOutbox, updateOutboxFields } from '@/core/sync/outbox/outbox';
import { scheduleDrain } from '@/core/sync/syncEngine';
import { updateLocalFileStatus } from '@/core/sync/uploads/localFiles';
import { clock } from '@/platform/clock/clock';
import { files } from '@/platform/files/files';

import { getLocalVisit, VISITS } from './localVisits';
import { queueOfflineVoiceNote, queueVoiceNoteForServerVisit, type VoiceNoteEntry } from './visitMedia';

/** Longer than any answer takes. */
const HOLD_MS = 600_000;

function drop(visitId: string, note: VoiceNoteEntry): void {
  getDb().transaction(() => {
    for (const id of [note.transcribe_op_id, note.attach_op_id, note.upload_op_id]) deleteOutbox(id);
    updateLocalFileStatus(note.file_id, 'uploaded');
    const row = getLocalVisit(visitId);
    if (!row) return;
    const audio = row.data.audio.filter(({ client_uuid: uuid }) => uuid !== note.client_uuid);
    upsertLocal(VISITS, row.id, { ...row.data, audio }, row.sync_status);
  });
  deleteMedia(files, [note.local_uri]);
}

export interface HeldVoiceNote {
  /** Its words have found their place, or it has none. */
  drop(): void;
  /** Nobody waits for them any more. Nothing happens to one that was dropped. */
  release(): void;
}

/**
 * Queues a recording that is being written down while the employee waits. The page may be left meanwhile, and the app
 * may end: what nobody has dropped goes by itself, and its words join the visit.
 */
export function holdVoiceNote(visitId: string, uri: string): HeldVoiceNote {
  const note =
    queueOfflineVoiceNote({ visitIdOrServerId: visitId, uri }) ?? queueVoiceNoteForServerVisit({ visitId, uri });
  if (!note) throw new Error('file_read_failed');
  updateOutboxFields(note.upload_op_id, { next_attempt_at: isoTime(clock.now() + HOLD_MS) });
  return {
    drop: () => drop(visitId, note),
    release(): void {
      updateOutboxFields(note.upload_op_id, { next_attempt_at: null });
      scheduleDrain(0);
    },
  };
}
