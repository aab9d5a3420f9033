import { useState } from 'react';

import { useWrite } from '@/core/feature/useWrite';
import type { ViewContext } from '@/core/format/viewContext';

import { GhostButton } from '../button/GhostButton';
import { PulseCta } from '../button/PulseCta';
import { StillWhileSending } from '../form/StillWhileSending';
import { Text } from '../text/Text';
import { CaptureCard } from './CaptureCard';
import { HeldNote } from './HeldNote';
import { useVoiceCapture } from './useVoiceCapture';
import { type VoiceAct, type VoiceFile, voiceNoteRemoval, voiceNoteWrite, voiceProblem } from './voiceNote';

interface Props {
  readonly ctx: ViewContext;
  /** The path of the item's note. */
  readonly base: string;
  readonly hasVoice: boolean;
  /** A note can be begun or removed now. One that is being made stays until the item has it. */
  readonly editable: boolean;
  readonly act: VoiceAct;
  readonly onChanged: (message: string) => void;
}

/** Saves a note straight to an item that exists. */
export function VoiceNoteRecorder({ ctx, base, hasVoice, editable, act, onChanged }: Props) {
  const { t } = ctx;
  const { busy, notice, refuse, send } = useWrite({ refusal: (failure) => voiceProblem(ctx, failure) });
  const [held, hold] = useState<VoiceFile | null>(null);

  async function save(note: VoiceFile): Promise<void> {
    hold(note);
    const end = await send(voiceNoteWrite(act, base, note));
    if (end?.kind !== 'done') return;
    hold(null);
    onChanged(t('design.voice_note_saved'));
  }
  function discard(): void {
    hold(null);
    refuse(null);
  }
  async function remove(): Promise<void> {
    const end = await send(voiceNoteRemoval(act, base));
    if (end?.kind === 'done') onChanged(t('design.voice_note_removed'));
  }
  const capture = useVoiceCapture(ctx, (note) => void save(note));
  if (!editable && !capture.recording && !busy && !held) return null;

  return (
    <StillWhileSending>
      <CaptureCard
        ctx={ctx}
        capture={{ ...capture, error: capture.error ?? notice }}
        hint={hasVoice ? null : t('design.voice_note_add_hint')}
        stopLabel={t('design.voice_note_stop')}
        replaces={hasVoice || held !== null}
        disabled={busy || !editable}
      >
        {held && !busy && (
          <>
            <HeldNote ctx={ctx} note={held} disabled={false} onDiscard={discard} />
            <PulseCta label={t('design.voice_note_send')} onPress={() => void save(held)} />
          </>
        )}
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
            disabled={busy || !editable}
            onPress={() => void remove()}
          />
        )}
      </CaptureCard>
    </StillWhileSending>
  );
}
