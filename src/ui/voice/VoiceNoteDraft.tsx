import { useEffect, useEffectEvent } from 'react';

import type { ViewContext } from '@/core/format/viewContext';

import { CaptureCard } from './CaptureCard';
import { HeldNote } from './HeldNote';
import { useVoiceCapture } from './useVoiceCapture';
import type { VoiceFile } from './voiceNote';

interface Props {
  readonly ctx: ViewContext;
  readonly value: VoiceFile | null;
  readonly onChange: (file: VoiceFile | null) => void;
  /** The item has a note already. */
  readonly existing?: boolean;
  readonly disabled?: boolean;
  /** The form is hidden behind another one. */
  readonly away?: boolean;
  /** A form that was sent now would go without what is being said. */
  readonly onRecording?: (isRecording: boolean) => void;
}

/** Holds a note in a form, until there is an item to save it to. */
export function VoiceNoteDraft({ ctx, value, onChange, existing = false, disabled = false, away, onRecording }: Props) {
  const { t } = ctx;
  const capture = useVoiceCapture(ctx, onChange, away);
  const { recording } = capture;
  const tell = useEffectEvent((isRecording: boolean) => onRecording?.(isRecording));
  useEffect(() => tell(recording), [recording]);
  const hint = t(existing && !value ? 'design.voice_note_form_existing' : 'design.voice_note_form_hint');
  return (
    <CaptureCard
      ctx={ctx}
      capture={capture}
      hint={hint}
      stopLabel={t('design.voice_note_stop_keep')}
      replaces={existing || value !== null}
      disabled={disabled}
    >
      {value && <HeldNote ctx={ctx} note={value} disabled={disabled} onDiscard={() => onChange(null)} />}
    </CaptureCard>
  );
}
