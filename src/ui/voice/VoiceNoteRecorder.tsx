import { useState } from 'react';

import type { WriteOutcome } from '@/core/feature/pathSource';
import { useSend } from '@/core/feature/useSend';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import { GhostButton } from '../button/GhostButton';
import { Text } from '../text/Text';
import { CaptureCard } from './CaptureCard';
import { useVoiceCapture } from './useVoiceCapture';
import { removeVoiceNote, saveVoiceNote, type VoiceAct, voiceProblem } from './voiceNote';

interface Props {
  readonly ctx: ViewContext;
  /** The path of the item's note. */
  readonly base: string;
  readonly hasVoice: boolean;
  readonly act: VoiceAct;
  readonly onChanged: (message: string) => void;
}

/** Saves a note straight to an item that exists. */
export function VoiceNoteRecorder({ ctx, base, hasVoice, act, onChanged }: Props) {
  const { t } = ctx;
  const { busy, run } = useSend();
  const [problem, setProblem] = useState<string | null>(null);

  async function send(work: () => Promise<WriteOutcome>, done: TextKey): Promise<void> {
    setProblem(null);
    const result = await run(work);
    if (result?.kind === 'ok') onChanged(t(done));
    else if (result) setProblem(voiceProblem(ctx, result));
  }
  const capture = useVoiceCapture(
    ctx,
    (file) => void send(() => saveVoiceNote(act, base, file), 'design.voice_note_saved'),
  );

  return (
    <CaptureCard
      ctx={ctx}
      capture={{ ...capture, error: capture.error ?? problem }}
      hint={hasVoice ? null : t('design.voice_note_add_hint')}
      stopLabel={t('design.voice_note_stop')}
      replaces={hasVoice}
      disabled={busy}
    >
      {busy && (
        <Text variant="caption" accessibilityLiveRegion="polite">
          {t('design.voice_note_sending')}
        </Text>
      )}
      {hasVoice && (
        <GhostButton
          danger
          icon="trash"
          label={t('design.voice_note_remove')}
          disabled={busy}
          onPress={() => void send(() => removeVoiceNote(act, base), 'design.voice_note_removed')}
        />
      )}
    </CaptureCard>
  );
}
