import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { deadline } from '@/core/async/deadline';
import { useT } from '@/core/lang/useT';
import { files } from '@/platform/files/files';
import { haptics } from '@/platform/haptics/haptics';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';
import { releaseRecordingMode } from '@/ui/voice/releaseRecordingMode';
import { useVisitVoiceRecorder } from '@/ui/voice/useVisitVoiceRecorder';

import { errorCode } from '../../kit/failureText';
import { look } from '../../kit/look';

const HOLD_MS = 200;
const MIN_MS = 500;

interface Props {
  onRecorded: (uri: string) => void;
  onError: (error: unknown) => void;
  processing: boolean;
}

/** The round button that records while it is held. */
export function VoiceRecorderFAB({ onRecorded, onError, processing }: Props) {
  const t = useT();
  const recorder = useVisitVoiceRecorder();
  const release = useRef<(() => void) | null>(null);

  // One run from the touch to its end, so a release that comes while the recorder starts still stops it.
  async function hold(): Promise<void> {
    if (release.current) return;
    const released = new Promise<false>((resolve) => (release.current = () => resolve(false)));
    try {
      if (!(await deadline(released, HOLD_MS, () => true))) return;
      await recorder.start();
      haptics.play('medium');
      await released;
      const { uri, durationMs } = await recorder.stop();
      haptics.play('medium');
      if (durationMs >= MIN_MS) onRecorded(uri);
      else files.removeUri(uri);
    } catch (error) {
      if (errorCode(error) !== 'NO_RECORDING') onError(error);
    } finally {
      release.current = null;
      await releaseRecordingMode();
    }
  }

  if (recorder.unavailable) return null;
  const { isRecording } = recorder;
  const label = t(processing ? 'visit.transcribing' : isRecording ? 'visit.recordingRelease' : 'visit.holdToTalk');
  return (
    <View
      accessible
      role="button"
      accessibilityLabel={label}
      aria-disabled={processing}
      onStartShouldSetResponder={() => !processing}
      onResponderTerminationRequest={() => false}
      onResponderGrant={() => {
        void hold();
        return true; // else the scrolling page takes a finger that trembles, and the rest is not recorded
      }}
      onResponderRelease={() => release.current?.()}
      onResponderTerminate={() => release.current?.()}
      style={[look.line, styles.pill, isRecording && styles.recording, processing && styles.waiting]}
    >
      <GlassIcon name={processing ? 'hourglass-outline' : isRecording ? 'stop' : 'mic'} size={20} color="#FFFFFF" />
      <Text variant="body" weight="bold" selectable={false} style={look.white}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: { justifyContent: 'center', minHeight: 56, borderRadius: 28, backgroundColor: GX.trust },
  recording: { backgroundColor: GX.red },
  waiting: { opacity: 0.5 },
});
