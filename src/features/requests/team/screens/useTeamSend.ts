import { useState } from 'react';

import { useSend } from '@/core/feature/useSend';
import type { VoiceFile } from '@/ui/voice/voiceNote';

import type { ServicesView } from '../../useServices';
import { attachVoiceNote, sendTeamRequest } from '../data/sendTeamRequest';
import type { TeamFieldError, TeamRequestDraft } from '../data/teamRequest';

type End =
  /** On the phone, to go out later, without its voice note. */
  | { readonly kind: 'queued' }
  /** The request is there, and its note is not. Without an id nobody can add it. */
  | { readonly kind: 'voice_failed'; readonly id: string | null; readonly isOffline: boolean };

async function addVoice(id: string | null, voice: VoiceFile | null): Promise<End | null> {
  const result = voice ? id && (await attachVoiceNote(id, voice)) : 'done';
  return result === 'done' ? null : { kind: 'voice_failed', id, isOffline: result === 'offline' };
}

/** Sends the request of one form once, then its voice note. */
export function useTeamSend({ inert, outbox }: Pick<ServicesView, 'inert' | 'outbox'>, onDone: () => void) {
  const { busy, run } = useSend();
  /** The request exists from then on, and the form takes no second press. */
  const [isSent, setIsSent] = useState(false);
  const [end, setEnd] = useState<End | null>(null);
  const [refused, setRefused] = useState<readonly TeamFieldError[]>([]);
  const [hasFailed, setHasFailed] = useState(false);

  /** Nothing is told, and no page is left, once the employee has gone on to another one. */
  async function finish(work: () => Promise<End | null>): Promise<void> {
    const result = await run(async () => ({ end: await work() }));
    if (result?.end) setEnd(result.end);
    else if (result) onDone();
  }

  async function send(draft: TeamRequestDraft, voice: VoiceFile | null): Promise<void> {
    if (inert || isSent) return;
    setRefused([]);
    setHasFailed(false);
    const outcome = await run(() => sendTeamRequest(outbox, draft, Date.now()));
    if (!outcome) return;
    if (outcome.kind === 'failed' || outcome.kind === 'not_sent') {
      const fields = outcome.kind === 'failed' ? outcome.fields : [];
      setRefused(fields);
      setHasFailed(fields.length === 0);
      return;
    }
    setIsSent(true);
    if (outcome.kind === 'queued') setEnd(outcome);
    else await finish(() => addVoice(outcome.id, voice));
  }

  return {
    busy,
    isSent,
    end,
    refused,
    hasFailed,
    send,
    sendVoiceAgain: (id: string, voice: VoiceFile) => finish(() => addVoice(id, voice)),
    /** What was refused may be mended now. */
    forgetRefusal(): void {
      if (refused.length > 0) setRefused([]);
    },
  };
}
