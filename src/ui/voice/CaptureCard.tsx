import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';

import { GhostButton } from '../button/GhostButton';
import { PulseCta } from '../button/PulseCta';
import { FieldError } from '../form/FieldError';
import { Card } from '../list/Card';
import { useIsPicking } from '../pick/runningPicks';
import { Text } from '../text/Text';
import { tokens } from '../theme/tokens';
import type { VoiceCapture } from './useVoiceCapture';
import { clockText, VOICE_NOTE_MAX_SECONDS } from './voiceNote';

interface Props {
  readonly ctx: ViewContext;
  readonly capture: VoiceCapture;
  /** Under the title; without one there is no title. */
  readonly hint: string | null;
  readonly stopLabel: string;
  /** A new note takes the place of one. */
  readonly replaces: boolean;
  readonly disabled: boolean;
}

/** The buttons that make a note. `children` show the one that is there. */
export function CaptureCard({
  ctx: { t },
  capture,
  hint,
  stopLabel,
  replaces,
  disabled: isOff,
  children,
}: PropsWithChildren<Props>) {
  const isPicking = useIsPicking();
  const disabled = isOff || isPicking;
  const time = (seconds: number) => isolate(clockText(seconds));
  return (
    <Card>
      <View style={{ gap: 10, padding: 14 }}>
        {hint !== null && (
          <View>
            <Text variant="label" weight="semibold">
              {t('design.voice_note_add')}
            </Text>
            <Text variant="caption" style={{ color: tokens.textColors.secondary }}>
              {hint}
            </Text>
          </View>
        )}
        {capture.recording ? (
          <>
            <Text variant="label" accessibilityLiveRegion="polite">
              {t('design.voice_note_recording', {
                time: time(capture.seconds),
                remaining: time(VOICE_NOTE_MAX_SECONDS - capture.seconds),
              })}
            </Text>
            <PulseCta label={stopLabel} icon="stop" onPress={capture.finish} />
            <GhostButton label={t('design.voice_note_cancel')} onPress={capture.cancel} />
          </>
        ) : (
          <>
            {children}
            {!capture.unavailable && (
              <GhostButton
                label={t(replaces ? 'design.voice_note_replace' : 'design.voice_note_record')}
                icon="mic"
                disabled={disabled}
                onPress={capture.start}
              />
            )}
            <GhostButton label={t('design.voice_note_pick')} icon="doc" disabled={disabled} onPress={capture.pick} />
          </>
        )}
        <FieldError text={capture.error} />
      </View>
    </Card>
  );
}
