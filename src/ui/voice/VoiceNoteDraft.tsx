import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';

import { LinkButton } from '../button/LinkButton';
import { Text } from '../text/Text';
import { CaptureCard } from './CaptureCard';
import { useVoiceCapture } from './useVoiceCapture';
import { clockText, type VoiceFile } from './voiceNote';
import { VoiceNotePlayer } from './VoiceNotePlayer';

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
      {value && (
        <>
          <View style={{ flexDirection: 'row', alignItems: 'center', gap: 8 }}>
            <Text variant="label" accessibilityLiveRegion="polite" style={{ flex: 1 }}>
              {t('design.voice_note_ready', {
                time: isolate(value.seconds === null ? (value.name ?? '') : clockText(value.seconds)),
              })}
            </Text>
            <LinkButton
              small
              label={t('design.voice_note_discard')}
              disabled={disabled}
              onPress={() => onChange(null)}
            />
          </View>
          <VoiceNotePlayer key={value.uri} ctx={ctx} resolveUrl={async () => value.uri} />
        </>
      )}
    </CaptureCard>
  );
}
