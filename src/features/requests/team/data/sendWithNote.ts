import type { WritePorts } from '@/core/feature/writePorts';
import type { VoiceFile } from '@/ui/voice/voiceNote';

import { attachVoiceNote, sendTeamRequest } from './sendTeamRequest';
import type { TeamFieldError, TeamRequestDraft } from './teamRequest';

export type TeamSendEnd =
  | { readonly kind: 'done' }
  /** On the phone, to go out later, without its voice note. */
  | { readonly kind: 'queued' }
  /** The request is there, and its note is not. Without an id nobody can add it. */
  | { readonly kind: 'voice_failed'; readonly id: string | null; readonly isOffline: boolean }
  /** `fields`: what is wrong, if it is anything in the form. */
  | { readonly kind: 'refused'; readonly fields: readonly TeamFieldError[] };

export async function addNote(id: string | null, voice: VoiceFile | null): Promise<TeamSendEnd> {
  const result = voice ? id && (await attachVoiceNote(id, voice)) : 'done';
  return result === 'done' ? { kind: 'done' } : { kind: 'voice_failed', id, isOffline: result === 'offline' };
}

/** The request, and then its note, which can only follow to one that exists: two steps, but one piece of work. */
export async function sendWithNote(
  outbox: Pick<WritePorts, 'enqueue' | 'drainSoon'>,
  draft: TeamRequestDraft,
  voice: VoiceFile | null,
): Promise<TeamSendEnd> {
  const outcome = await sendTeamRequest(outbox, draft, Date.now());
  if (outcome.kind === 'done') return addNote(outcome.id, voice);
  if (outcome.kind === 'queued') return outcome;
  return { kind: 'refused', fields: outcome.kind === 'failed' ? outcome.fields : [] };
}
