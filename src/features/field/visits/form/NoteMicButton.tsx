/*
 * One button starts a recording and, on the next press, stops it, has it transcribed and adds the
 * words to the visit's draft. Both halves return a status that becomes the caption. Reaching the
 * longest duration or leaving the page while recording takes the same path as a press. A held note
 * keeps the recording tied to the visit until the words are in, or until it is known whether the
 * page is still there.
 */
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useSend } from '@/core/feature/useSend';
import { useT } from '@/core/lang/useT';
import { useIsOnline } from '@/core/sync/syncStore';
import { files } from '@/platform/files/files';
import { haptics } from '@/platform/haptics/haptics';
import { Press } from '@/ui/button/Press';
import { bidiLTR } from '@/ui/looks/glass/figures';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';
import { releaseRecordingMode } from '@/ui/voice/releaseRecordingMode';
import { useVisitVoiceRecorder } from '@/ui/voice/useVisitVoiceRecorder';

import { formatCountdown } from '../../base/visitRules';
import { errorCode } from '../../kit/failureText';
import { SOFT_INK, TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { type HeldVoiceNote, holdVoiceNote } from '../../workday/holdVoiceNote';
import { transcribeNote } from '../data/transcribeNote';
import { addDictation } from '../model/visitDraft';

const MIN_MS = 700;
const MAX_MS = 120_000;

type Status = 'hint' | 'offline' | 'denied' | 'failed' | 'tooShort' | 'done';

interface Props {
  visitKey: string;
  /** True from the tap until the words have come, or will not. */
  onBusy: (isBusy: boolean) => void;
}

/** Dictation into the notes. Only the words are kept. */
export function NoteMicButton({ visitKey, onBusy }: Props) {
  const t = useT();
  const isOnline = useIsOnline();
  const recorder = useVisitVoiceRecorder();
  const send = useSend();
  const [status, setStatus] = useState<Status>('hint');
  const { isRecording, durationMs } = recorder;

  // The connection is checked only here. If it drops during the recording, the transcription fails
  // and the status becomes 'failed'.
  async function start(): Promise<Status> {
    if (!isOnline) return 'offline';
    try {
      await recorder.start();
      haptics.play('light');
      return 'hint';
    } catch (error) {
      // A failed start may already have switched the audio mode, so it is released here as well.
      await releaseRecordingMode();
      return errorCode(error) === 'MIC_DENIED' ? 'denied' : 'failed';
    }
  }
  // `held` is filled in rather than returned, so that press can still reach the note when this
  // ends in a failure.
  async function finish(held: { note?: HeldVoiceNote }): Promise<Status> {
    let uri: string | null = null;
    try {
      // The recording mode is released even when stop rejects; the rejection then goes on to the
      // catch with `uri` still null, so there is no file to remove.
      ({ uri } = await recorder.stop().finally(releaseRecordingMode));
      // Below 700 ms nothing is held or sent. A longer recording without words ends in the same
      // status further down.
      if (durationMs < MIN_MS) return 'tooShort';
      // Held before the wait for the server, because the page may go during that wait.
      held.note = holdVoiceNote(visitKey, uri);
      const text = await transcribeNote(uri);
      // Words that the draft did not take count as a failure, and the note is not dropped here.
      if (text && !addDictation(visitKey, text)) return 'failed';
      held.note.drop();
      if (!text) return 'tooShort';
      haptics.play('success');
      return 'done';
    } catch {
      haptics.play('warning');
      return 'failed';
    } finally {
      if (uri) files.removeUri(uri);
    }
  }
  function press(): void {
    // A fresh object for each press, so one recording's note cannot be mistaken for another's.
    const held: { note?: HeldVoiceNote } = {};
    const work = async () => {
      setStatus('hint');
      setStatus(await (isRecording ? finish(held) : start()));
      return true;
    };
    // a page that is gone can tell nobody to speak again: the recording joins the visit by itself
    void send.run(work).then((isInView) => (isInView ? held.note?.drop() : held.note?.release()));
  }

  const isOver = isRecording && durationMs >= MAX_MS;
  // Without a dependency list this runs after every render and so calls the current `press`, which
  // sees the current `isRecording`.
  useEffect(() => {
    if (isOver) press();
  });
  // The cleanup below is made once, at mount. The effect event lets it still read the latest
  // `isRecording`, so leaving without a recording does nothing.
  const leave = useEffectEvent(() => void (isRecording && press()));
  // earlier than the recorder, which throws away what it has when the page goes
  useLayoutEffect(() => () => leave(), []);
  // Pass a stable `onBusy` that returns nothing: a new one causes another report, and React would
  // take a returned function as the effect's cleanup.
  useEffect(() => onBusy(isRecording || send.busy), [onBusy, isRecording, send.busy]);

  if (recorder.unavailable) return null;
  // Rounded down to whole seconds, so 65,900 ms is shown as 65 seconds.
  const time = bidiLTR(formatCountdown(Math.floor(durationMs / 1000) * 1000));
  return (
    <View style={styles.row}>
      <Press
        accessibilityLabel={t(isRecording ? 'myDay.mic.stop' : 'myDay.mic.start')}
        disabled={send.busy}
        hitSlop={8}
        onPress={press}
        style={[styles.button, { backgroundColor: isRecording ? GX.red : TONES.red.bg }]}
      >
        {send.busy ? (
          <ActivityIndicator aria-hidden color={GX.red} />
        ) : (
          <GlassIcon name={isRecording ? 'stop' : 'mic'} size={19} color={isRecording ? '#FFFFFF' : GX.red} />
        )}
      </Press>
      <Text
        variant="caption"
        role={isRecording ? undefined : 'status'}
        style={[look.grow, { color: isRecording ? TONES.red.fg : SOFT_INK }]}
      >
        {isRecording
          ? `${t('myDay.mic.listening')} ${time}`
          : t(send.busy ? 'myDay.mic.writing' : `myDay.mic.${status}`)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  button: { alignItems: 'center', justifyContent: 'center', width: 40, height: 40, borderRadius: 12 },
});
