import { useState } from 'react';

import { ask } from '@/core/feature/ask';
import { useSend } from '@/core/feature/useSend';
import { useT } from '@/core/lang/useT';
import { files } from '@/platform/files/files';
import { openAppSettings } from '@/platform/links/openAppSettings';

import { Hint } from '../../kit/captions';
import { sendVoiceNote } from '../data/voiceNotes';
import { mapVoiceError } from '../model/mapVoiceError';
import { VoiceRecorderFAB } from './VoiceRecorderFAB';

/** Speaks into an ended visit. */
export function VoiceNote({ visitId, onText }: { visitId: string; onText: (text: string) => void }) {
  const [t, send] = [useT(), useSend()];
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
  async function transcribe(uri: string): Promise<void> {
    try {
      const text = await sendVoiceNote(visitId, uri);
      setQueued(text === null);
      if (text) onText(text);
    } catch (error) {
      if (await report(error, true)) await transcribe(uri);
    }
  }
  return (
    <>
      <Hint text={isQueued && t('visits.voice.queued')} tone="amber" />
      <VoiceRecorderFAB
        processing={send.busy}
        onError={(error) => void report(error, false)}
        onRecorded={(uri) => void send.run(() => transcribe(uri).finally(() => files.removeUri(uri)))}
      />
    </>
  );
}
