import { isRecord, recordOf } from '@/core/feature/parse';
import { appApi } from '@/core/feature/roads';
import { settle } from '@/core/feature/settle';
import type { WritePorts } from '@/core/feature/writePorts';
import { pathOf } from '@/core/net/paths';
import { errorOf } from '@/core/sync/outbox/mutationQueue';
import { saveVoiceNote, type VoiceAct, type VoiceFile } from '@/ui/voice/voiceNote';

import {
  checkTeamRequest,
  teamFieldErrors,
  type TeamFieldError,
  type TeamRequestDraft,
  teamRequestPayload,
} from './teamRequest';

export type TeamSendOutcome =
  /** Nothing was queued. */
  | { readonly kind: 'not_sent'; readonly code: 'invalid' | 'vault_unavailable' | 'failed' }
  /** `id`: of the new request, when the answer names it. */
  | { readonly kind: 'done'; readonly id: string | null }
  /** The row stays in the queue, where it can be discarded. */
  | { readonly kind: 'failed'; readonly code: string; readonly fields: readonly TeamFieldError[] }
  /** It goes out by itself later. */
  | { readonly kind: 'queued' };

/** The first id that is there counts, also when it is no text: then nobody can tell which request was made. */
export function createdRequestId(data: unknown): string | null {
  if (!isRecord(data)) return null;
  const { id, team_request_id: own, request, item } = data;
  const found = id ?? own ?? recordOf(request)['id'] ?? recordOf(item)['id'];
  return typeof found === 'string' && found ? found : null;
}

/** Queues the request, and waits a little for the verdict. */
export async function sendTeamRequest(
  ports: Pick<WritePorts, 'enqueue' | 'drainSoon'>,
  draft: TeamRequestDraft,
  now: number,
  wait = settle,
): Promise<TeamSendOutcome> {
  if (checkTeamRequest(draft, now).length > 0) return { kind: 'not_sent', code: 'invalid' };
  let rowId: string;
  try {
    const payload = teamRequestPayload(draft);
    rowId = ports.enqueue({ type: 'team_request.create', payload, expectedVersion: null }).id;
  } catch (error) {
    return { kind: 'not_sent', code: errorOf(error) };
  }
  ports.drainSoon();
  const end = await wait(rowId, { pollMs: 150, budgetMs: 8000 });
  if (end.kind === 'queued') return end;
  if (end.kind === 'done') return { kind: 'done', id: createdRequestId(end.data) };
  return { kind: 'failed', code: end.code, fields: teamFieldErrors(end.fields) };
}

const act: VoiceAct = (method, path, body) => appApi(method, path, recordOf(body));

/** Needs a line, unlike the request itself. */
export async function attachVoiceNote(requestId: string, file: VoiceFile): Promise<'done' | 'offline' | 'failed'> {
  const { kind } = await saveVoiceNote(act, pathOf('/team-requests', requestId, 'voice-note'), file);
  if (kind === 'ok') return 'done';
  return kind === 'offline' ? 'offline' : 'failed';
}
