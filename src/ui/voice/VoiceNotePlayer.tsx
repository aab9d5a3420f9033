import { type PropsWithChildren, useEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';

import { useSend } from '@/core/feature/useSend';
import { isolateNumber } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { isWebLink } from '@/core/net/safeLinks';
import { audio } from '@/platform/audio/audio';
import { clock } from '@/platform/clock/clock';
import { openLink } from '@/platform/links/openLink';

import { Press } from '../button/Press';
import { LeaveIcon } from '../icon/LeaveIcon';
import { Text } from '../text/Text';
import { hidden } from '../theme/hidden';
import { tokens } from '../theme/tokens';
import { createNotePlayer } from './notePlayer';
import { clockText } from './voiceNote';

interface Props {
  readonly ctx: ViewContext;
  /** An address that can be played now; null when there is none. */
  readonly resolveUrl: () => Promise<string | null>;
}

export const VoiceNotePlayer = (props: Props) =>
  audio ? <Playing {...props} sound={audio} /> : <Opening {...props} />;

function Playing({ ctx, resolveUrl, sound }: Props & { readonly sound: NonNullable<typeof audio> }) {
  const [player] = useState(() => createNotePlayer(sound, clock));
  const { busy, playing, failed, position, duration } = useSyncExternalStore(
    player.subscribe,
    player.state,
    player.state,
  );
  useEffect(() => player.release, [player]);
  const time = duration > 0 ? `${clockText(position)} / ${clockText(duration)}` : clockText(position);
  const percent = duration > 0 ? Math.round(Math.min(1, position / duration) * 100) : 0;
  return (
    <Face
      ctx={ctx}
      action={playing ? 'pause' : 'play'}
      busy={busy}
      failed={failed}
      onPress={() => void player.tap(resolveUrl)}
    >
      <View style={[styles.track, { direction: 'ltr' }]} {...hidden()}>
        <View style={[styles.fill, { width: `${percent}%` }]} />
      </View>
      <Text variant="caption" style={styles.quiet}>
        {isolateNumber(time)}
      </Text>
    </Face>
  );
}

/** A build without sound hands the note to another app. */
function Opening({ ctx, resolveUrl }: Props) {
  const [failed, setFailed] = useState(false);
  const { busy, run } = useSend();
  async function open(): Promise<void> {
    const url = await resolveUrl();
    setFailed(!(isWebLink(url) && (await openLink(url))));
  }
  return (
    <Face ctx={ctx} action="open" busy={busy} failed={failed} onPress={() => void run(open)}>
      <Text variant="caption" style={styles.quiet}>
        {ctx.t('design.voice_note_open')}
      </Text>
    </Face>
  );
}

interface FaceProps {
  readonly ctx: ViewContext;
  readonly action: 'play' | 'pause' | 'open';
  readonly busy: boolean;
  readonly failed: boolean;
  readonly onPress: () => void;
}

function Face({ ctx: { t }, action, busy, failed, onPress, children }: PropsWithChildren<FaceProps>) {
  const title = t('design.voice_note');
  return (
    <View style={styles.line}>
      <Press
        accessibilityLabel={`${title}: ${t(`design.voice_note_${action}`)}`}
        aria-busy={busy}
        dim={0.7}
        onPress={onPress}
        style={[styles.button, busy && { opacity: 0.6 }]}
      >
        <LeaveIcon name={action === 'pause' ? 'pause' : 'play'} color={tokens.textColors.onFill} />
      </Press>
      <View style={styles.body}>
        <Text variant="label" weight="semibold">
          {title}
        </Text>
        {failed ? (
          <Text variant="caption" style={styles.warn}>
            {t('design.voice_note_failed')}
          </Text>
        ) : (
          children
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 16,
    backgroundColor: tokens.surfaces.sunken,
  },
  button: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tokens.flat.charcoal,
  },
  body: { flex: 1, gap: 4 },
  // time runs the same way in both languages
  track: { flexDirection: 'row', height: 4, borderRadius: 2, backgroundColor: tokens.flat.dotIdle },
  fill: { borderRadius: 2, backgroundColor: tokens.brand.trust },
  quiet: { color: tokens.textColors.secondary },
  warn: { color: tokens.textColors.warningInk },
});
