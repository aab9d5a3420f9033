import { View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';

import { LinkButton } from '../button/LinkButton';
import { Text } from '../text/Text';
import { clockText, type VoiceFile } from './voiceNote';
import { VoiceNotePlayer } from './VoiceNotePlayer';

interface Props {
  readonly ctx: ViewContext;
  readonly note: VoiceFile;
  readonly disabled: boolean;
  readonly onDiscard: () => void;
}

/** A note that only the phone has. */
export const HeldNote = ({ ctx, note: { uri, name, seconds }, disabled, onDiscard }: Props) => (
  <>
    <View style={{ flexDirection: 'row', alignItems: 'center', gap: 8 }}>
      <Text variant="label" accessibilityLiveRegion="polite" style={{ flex: 1 }}>
        {ctx.t('design.voice_note_ready', { time: isolate(seconds === null ? (name ?? '') : clockText(seconds)) })}
      </Text>
      <LinkButton small label={ctx.t('design.voice_note_discard')} disabled={disabled} onPress={onDiscard} />
    </View>
    <VoiceNotePlayer key={uri} ctx={ctx} resolveUrl={async () => uri} />
  </>
);
