import { useEffect, useRef, useState } from 'react';

import { employeeTurn } from '@/core/feature/perOwner';
import { useInView } from '@/core/feature/useInView';
import { useSend } from '@/core/feature/useSend';
import type { VoiceFile } from '@/ui/voice/voiceNote';

import type { ServicesView } from '../../useServices';
import { addNote, sendWithNote, type TeamSendEnd } from '../data/sendWithNote';
import type { TeamRequestDraft } from '../data/teamRequest';
import { tellOfNote } from './tellOfNote';

/** Sends the request of one form once, with its voice note, also when the form is left meanwhile. */
export function useTeamSend({ inert, outbox }: Pick<ServicesView, 'inert' | 'outbox'>, onDone: () => void) {
  const { busy, run } = useSend();
  const [end, setEnd] = useState<TeamSendEnd | null>(null);
  const refused = end?.kind === 'refused' ? end.fields : null;
  /** The request exists from then on, and the form takes no second press. */
  const isSent = end !== null && !refused;
  const isInView = useInView();
  const isSeen = useRef(isInView);
  useEffect(() => void (isSeen.current = isInView), [isInView]);

  async function finish(voice: VoiceFile | null, work: () => Promise<TeamSendEnd>): Promise<void> {
    const turn = employeeTurn();
    let sending: Promise<TeamSendEnd> | undefined;
    const here = await run(() => (sending = work()));
    const reached = here ?? (await sending);
    if (!reached || turn !== employeeTurn()) return; // a second tap, or somebody else
    const isWithoutNote = voice !== null && (reached.kind === 'queued' || reached.kind === 'voice_failed');
    const isTold = isWithoutNote && !(here && isSeen.current);
    if (isTold) void tellOfNote(reached, voice);
    if (!here) return;
    setEnd(isTold ? { kind: 'done' } : here);
    if (isTold || here.kind === 'done') onDone();
  }

  return {
    busy,
    isSent,
    end,
    refused: refused ?? [],
    hasFailed: refused?.length === 0,
    async send(draft: TeamRequestDraft, voice: VoiceFile | null): Promise<void> {
      if (inert || isSent) return;
      setEnd(null);
      await finish(voice, () => sendWithNote(outbox, draft, voice));
    },
    sendVoiceAgain: (id: string, voice: VoiceFile) => finish(voice, () => addNote(id, voice)),
    /** What was refused may be mended now. */
    forgetRefusal(): void {
      if (refused?.length) setEnd(null);
    },
  };
}
