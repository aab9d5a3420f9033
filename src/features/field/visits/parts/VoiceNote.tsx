import { useState } from 'react';

import { ask } from '@/core/feature/ask';
import { useSend } from '@/core/feature/useSend';
import { useT } from '@/core/lang/useT';
import { files } from '@/platform/files/files';
import { openAppSettings } from '@/platform/links/openAppSettings';

import { Hint } from '../../kit/captions';
import { holdVoiceNote } from '../../workday/holdVoiceNote';
import { sendVoiceNote } from '../data/voiceNotes';
import { mapVoiceError } from '../model/mapVoiceError';
import { VoiceRecorderFAB } from './VoiceRecorderFAB';

/** Speaks into an ended visit. */
export function VoiceNote({ visitId, onText }: { visitId: string; onText: (text: string) => void }) {
  const t = useT();
  const send = useSend();
  const [isQueued, setQueued] = useState(false);

  /** Answers whether to try again. */
  async function report(error: unknown, canRetry: boolean): Promise<boolean> {
    const { title, message, action } = mapVoiceError(t, error);
    const offer =
      action === 'settings' || (action && canRetry) ? [{ key: action, label: t(`visits.voice.${action}`) }] : [];
    const answer = await ask({
      title,
      body: message,
      buttons: [{ key: 'close', label: t('workDay.ok'), style: 'cancel' }, ...offer],
    });
    if (answer === 'settings') await openAppSettings();
    return answer === 'retry';
  }
  /** Empty: the server has none, and the employee does not ask again. */
  async function transcribe(uri: string): Promise<string | null> {
    try {
      return await sendVoiceNote(visitId, uri);
    } catch (error) {
      return (await report(error, true)) ? transcribe(uri) : '';
    }
  }
  async function write(uri: string): Promise<void> {
    const note = holdVoiceNote(visitId, uri);
    const text = await send.run(() => transcribe(uri));
    setQueued(text === null);
    // without a network, and when the page has gone: its words join the visit later
    if (text === null) return note.release();
    note.drop();
    if (text) onText(text);
  }
  return (
    <>
      <Hint text={isQueued && t('visits.voice.queued')} tone="amber" />
      <VoiceRecorderFAB
        processing={send.busy}
        onError={(error) => void report(error, false)}
        onRecorded={(uri) =>
          void write(uri)
            .catch((error: unknown) => report(error, false))
            .finally(() => files.removeUri(uri))
        }
      />
    </>
  );
}
