/*
 * Tells in dialogs, outside the form, that a voice note did not go along with its request. A
 * queued request is only announced, while a failed note can be tried again if the request's id is
 * known. Each new attempt feeds its end back into the same function, until the note no longer
 * fails or the person stops.
 */
import { ask } from '@/core/feature/ask';
import { employeeTurn } from '@/core/feature/perOwner';
import { translate } from '@/core/lang/i18n';
import type { VoiceFile } from '@/ui/voice/voiceNote';

import { addNote, type TeamSendEnd } from '../data/sendWithNote';

/** For who has left the form before it was sent: whether the request arrived, the lists say, but not that its note did not. */
export async function tellOfNote(end: TeamSendEnd, voice: VoiceFile): Promise<void> {
  const turn = employeeTurn();
  const done = { key: 'done', label: translate('services.done') } as const;
  if (end.kind === 'queued') {
    const title = translate('services.saved_on_your_phone');
    await ask({ title, body: translate('team_request.queued_without_voice'), buttons: [done] });
  }
  if (end.kind !== 'voice_failed') return;
  const { id, isOffline } = end;
  const answer = await ask({
    title: translate('team_request.voice_failed_title'),
    body: id && translate(isOffline ? 'team_request.voice_failed_offline' : 'team_request.voice_failed'),
    buttons: id
      ? [
          { key: 'again', label: translate('team_request.voice_again') },
          { key: 'without', label: translate('team_request.voice_without'), style: 'cancel' },
        ]
      : [done],
  });
  if (answer !== 'again') return;
  const next = await addNote(id, voice);
  // The turn is compared after the waiting, so that the outcome is not told to another employee.
  if (turn === employeeTurn()) await tellOfNote(next, voice);
}
