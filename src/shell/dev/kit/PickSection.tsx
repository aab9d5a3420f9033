/*
 * Tries picking a file, answering sheets and recording a voice note. Attachment and VoiceNote use
 * the device itself through the real attachment ports and the recorder, while Questions only opens
 * and closes its sheets. In the first two, an outcome is kept as either a result or an error code,
 * and the code is turned into words during rendering. A recording has to be stopped before there
 * is a note to play.
 */
import { useState } from 'react';
import { Image, View } from 'react-native';

import type { AttachedFile } from '@/core/feature/fileError';
import { viewContext } from '@/core/format/viewContext';
import { audio } from '@/platform/audio/audio';
import { clock } from '@/platform/clock/clock';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { canPickPdf, realAttachPorts } from '@/ui/pick/attachPorts';
import { PhotoSourceSheet } from '@/ui/pick/PhotoSourceSheet';
import { type PickKind, pickAttachment } from '@/ui/pick/pickAttachment';
import { ConfirmSheet } from '@/ui/sheet/ConfirmSheet';
import { SavedOfflineSheet } from '@/ui/sheet/SavedOfflineSheet';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';
import { releaseRecordingMode } from '@/ui/voice/releaseRecordingMode';
import { useVisitVoiceRecorder } from '@/ui/voice/useVisitVoiceRecorder';

import { Sample } from './Sample';
import { useSay } from './useSay';

export function PickSection() {
  return (
    <View style={{ gap: 26 }}>
      <Attachment />
      <Questions />
      <VoiceNote />
    </View>
  );
}

function Attachment() {
  const say = useSay();
  const [open, setOpen] = useState(false);
  const [file, setFile] = useState<AttachedFile | null>(null);
  const [size, setSize] = useState('');
  const [error, setError] = useState<string | null>(null);

  // Serves the photo sheet and the PDF button alike; the kind decides what is picked.
  async function pick(kind: PickKind): Promise<void> {
    const result = await pickAttachment(kind, realAttachPorts);
    // Each attempt replaces the one before, so a failed or cancelled pick also takes away the file
    // shown so far.
    setFile(result.ok ? result.file : null);
    // Backing out is a choice and not a failure, so "cancelled" leaves no error behind.
    setError(result.ok || result.error === 'cancelled' ? null : result.error);
    // The size arrives later through a callback, so the note can appear before it. A PDF is left
    // out, as it has no pixel size to ask for.
    if (result.ok && kind !== 'pdf') Image.getSize(result.file.uri, (width, height) => setSize(`${width} × ${height}`));
  }
  // Looks up the wording by error code. With no error, or a code that has no entry, why is
  // undefined and the banner is not drawn.
  const why = {
    file_type: say(
      'هذا الملف لا يمكن إرفاقه. اختر صورة أو PDF.',
      'This file cannot be attached. Take a photo or a PDF.',
    ),
    file_size: say('الملف أكبر من 15 ميغابايت.', 'The file is larger than 15 MB.'),
  }[error ?? ''];
  return (
    <Sample name="PhotoSourceSheet, pickAttachment">
      <PulseCta label={say('إضافة صورة', 'Add a photo')} icon="camera" onPress={() => setOpen(true)} />
      {canPickPdf() && (
        <GhostButton label={say('إرفاق PDF', 'Attach a PDF')} icon="clip" onPress={() => void pick('pdf')} />
      )}
      {file && <Note tone="success" text={`${file.name ?? ''} · ${file.mime} · ${file.size} · ${size}`} />}
      {file?.mime === 'image/jpeg' && (
        <Image source={{ uri: file.uri }} resizeMode="cover" style={{ height: 180, borderRadius: 16 }} />
      )}
      {why && <ErrorBanner text={why} />}
      <PhotoSourceSheet ctx={viewContext(clock.now())} visible={open} onClose={() => setOpen(false)} onPicked={pick} />
    </Sample>
  );
}

function Questions() {
  const say = useSay();
  // Names the one sheet that is open, so the question and the saved notice cannot overlap. Every
  // answer just sets it back to null; nothing is deleted or sent.
  const [open, setOpen] = useState<'ask' | 'saved' | null>(null);
  const close = () => setOpen(null);
  return (
    <Sample name="ConfirmSheet, SavedOfflineSheet">
      <GhostButton label={say('حذف الصورة', 'Delete the photo')} danger onPress={() => setOpen('ask')} />
      <GhostButton label={say('حفظ بدون إنترنت', 'Save offline')} onPress={() => setOpen('saved')} />
      <ConfirmSheet
        visible={open === 'ask'}
        title={say('حذف الصورة؟', 'Delete the photo?')}
        body={say('تُحذف من الطلب فقط، وتبقى في هاتفك.', 'It leaves the request and stays on your phone.')}
        confirm={say('حذف', 'Delete')}
        cancel={say('إلغاء', 'Cancel')}
        onConfirm={close}
        onClose={close}
      />
      <SavedOfflineSheet
        visible={open === 'saved'}
        title={say('حُفظ الطلب في هاتفك', 'Saved on your phone')}
        body={say('يُرسل تلقائياً عند عودة الإنترنت.', 'It is sent by itself once you are online again.')}
        done={say('تم', 'Done')}
        view={say('عرض الطلب', 'Show the request')}
        onDone={close}
        onView={close}
      />
    </Sample>
  );
}

function VoiceNote() {
  const say = useSay();
  const recorder = useVisitVoiceRecorder();
  const [note, setNote] = useState<string | null>(null);
  const [error, setError] = useState<string | null>(null);

  // Takes away the old error first, so a new attempt does not start under the last one's banner. A
  // rejected start ends up in fail, which keeps the promise from going unhandled, since the button
  // does not wait for it.
  async function start(): Promise<void> {
    setError(null);
    await recorder.start().catch(fail);
  }
  async function stop(): Promise<void> {
    // Both outcomes are handled in this one call: the address of the recording is kept, or fail
    // stores the reason. Either way the await ends normally.
    await recorder.stop().then(({ uri }) => setNote(uri), fail);
    // Runs after a failed stop as well, because the line above has already dealt with the
    // rejection. Leaving it out would keep the audio in recording mode.
    await releaseRecordingMode();
  }
  // Drops the earlier note too, so the play button never stands next to an error about a newer
  // recording.
  function fail(reason: Error): void {
    setNote(null);
    setError(reason.message);
  }
  // The error's message is used as a code; any other message gets the general wording. That
  // fallback also applies when there is no error, so the banner below depends on error and not on
  // why.
  const why =
    {
      MIC_DENIED: say(
        'اسمح للتطبيق باستخدام الميكروفون من إعدادات الهاتف.',
        'Allow the microphone in your phone’s settings.',
      ),
      FILE_TOO_LARGE: say('التسجيل طويل جداً. سجّل ملاحظة أقصر.', 'The note is too long. Record a shorter one.'),
    }[error ?? ''] ?? say('تعذّر التسجيل. حاول مرة أخرى.', 'It could not be recorded. Try again.');
  // Whole seconds, rounded down: 4,999 ms still reads as 4.
  const seconds = Math.floor(recorder.durationMs / 1000);
  return (
    <Sample name={`useVisitVoiceRecorder · ${seconds} s · ${Math.round(recorder.metering ?? 0)} dB`}>
      {recorder.isRecording ? (
        <PulseCta label={say('إيقاف', 'Stop')} onPress={() => void stop()} />
      ) : (
        <PulseCta label={say('تسجيل ملاحظة صوتية', 'Record a voice note')} onPress={() => void start()} />
      )}
      {note && <GhostButton label={say('تشغيل', 'Play')} onPress={() => audio?.createPlayer(note).play()} />}
      {error && <ErrorBanner text={why} />}
    </Sample>
  );
}
