import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useIsLookedAt } from '@/core/feature/useInView';
import type { ViewContext } from '@/core/format/viewContext';
import { messageOf } from '@/core/report/errorText';
import { files } from '@/platform/files/files';
import { pickers } from '@/platform/pickers/pickers';
import { useBeginPick } from '@/ui/pick/runningPicks';

import { releaseRecordingMode } from './releaseRecordingMode';
import { useVisitVoiceRecorder } from './useVisitVoiceRecorder';
import { VOICE_NOTE_MAX_BYTES, VOICE_NOTE_MAX_SECONDS, type VoiceFile, voiceNoteMime } from './voiceNote';

/** Records or picks one note. A recording pauses while nobody sees its card: half a note would replace a whole one. */
export function useVoiceCapture({ t }: ViewContext, onFile: (file: VoiceFile) => void, away = false) {
  const isLookedAt = useIsLookedAt();
  const recorder = useVisitVoiceRecorder(away || !isLookedAt);
  const beginPick = useBeginPick();
  const [error, setError] = useState<string | null>(null);
  const isFinishing = useRef(false);
  const hasStarted = useRef(false);
  const { isRecording, durationMs } = recorder;

  async function start(): Promise<void> {
    setError(null);
    hasStarted.current = true;
    try {
      await recorder.start();
    } catch (failure) {
      await releaseRecordingMode();
      setError(
        t(messageOf(failure) === 'MIC_DENIED' ? 'design.voice_note_mic_denied' : 'design.voice_note_record_failed'),
      );
    }
  }

  async function finish(): Promise<void> {
    if (isFinishing.current) return;
    isFinishing.current = true;
    try {
      const { uri, size, durationMs: length } = await recorder.stop().finally(releaseRecordingMode);
      onFile({ uri, size, mime: 'audio/mp4', name: 'voice-note.m4a', seconds: Math.round(length / 1000) });
    } catch (failure) {
      setError(
        t(messageOf(failure) === 'FILE_TOO_LARGE' ? 'design.voice_note_too_big' : 'design.voice_note_record_failed'),
      );
    }
    isFinishing.current = false;
  }

  async function pickFile(): Promise<void> {
    setError(null);
    const end = beginPick();
    const [file] = await pickers
      .chooseDocuments(['audio/*'], { maxBytes: VOICE_NOTE_MAX_BYTES })
      .catch(() => [])
      .finally(end);
    if (!file) return;
    const mime = voiceNoteMime(file.mime, file.name);
    const size = file.size ?? files.sizeOfUri(file.uri) ?? 0;
    if (!mime) setError(t('design.voice_note_bad_type'));
    else if (size > VOICE_NOTE_MAX_BYTES) setError(t('design.voice_note_too_big'));
    else onFile({ uri: file.uri, mime, size, name: file.name, seconds: null });
  }

  const isOver = isRecording && durationMs >= VOICE_NOTE_MAX_SECONDS * 1000;
  const end = useEffectEvent(finish);
  useEffect(() => {
    if (isOver) void Promise.resolve().then(() => end());
  }, [isOver]);
  useEffect(() => () => void (hasStarted.current && releaseRecordingMode()), []);

  return {
    recording: isRecording,
    seconds: Math.floor(durationMs / 1000),
    unavailable: recorder.unavailable,
    error,
    setError,
    start: () => void start(),
    finish: () => void finish(),
    pick: () => void pickFile(),
    cancel: () => void recorder.cancel().then(releaseRecordingMode),
  };
}

export type VoiceCapture = ReturnType<typeof useVoiceCapture>;
