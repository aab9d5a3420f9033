/*
 * Lets someone send a document to HR, or correct one that came back. The route's edit parameter
 * names the returned upload; without it the form starts empty. The form hook holds the input and
 * queues it, the view model words the faults, and this screen joins them with the picker, the
 * banner and the discard question. Leaving the page depends on the queue: it closes only if the
 * upload was accepted or the discard worked.
 */
import { Redirect, useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';

import { ask } from '@/core/feature/ask';
import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { realWritePorts } from '@/core/feature/writePorts';
import { RESUBMITTABLE } from '@/core/sync/outbox/mutationQueue';
import { GhostButton } from '@/ui/button/GhostButton';
import { StickyBar } from '@/ui/page/StickyBar';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { AttachSheet } from '@/ui/pick/AttachSheet';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';

import { Enclave } from '../../enclave/Enclave';
import { DOCUMENTS_PATH } from '../../links';
import { useDocuments } from '../data/documentsSource';
import { discardUpload } from '../data/upload';
import { uploadErrorText, uploadFormVM } from '../model/uploadVM';
import { UploadFields } from '../parts/UploadFields';
import { useUploadForm } from './useUploadForm';

/**
 * The edit value is also the screen's key. Another value mounts a fresh screen, which matters
 * because the screen and its form take the upload in just once, at mount.
 */
export function UploadRoute() {
  const { edit = null } = useLocalSearchParams<{ edit?: string }>();
  return (
    <Enclave entry="upload" name="upload">
      <UploadScreen key={edit} edit={edit} />
    </Enclave>
  );
}

function UploadScreen({ edit }: { edit: string | null }) {
  const { snapshot, now } = useDocuments();
  const ctx = useCtx(now);
  const nav = useNav(false, DOCUMENTS_PATH);
  // taken once: the row goes as soon as its correction is queued
  const [edited] = useState(() => {
    // The id alone is not enough: an upload whose status does not allow sending again is treated
    // as not found.
    const uploads = snapshot.gated ? [] : snapshot.uploads;
    return uploads.find(({ id, status }) => id === edit && RESUBMITTABLE.includes(status)) ?? null;
  });
  const upload = useUploadForm(edited);
  const [isPicking, setPicking] = useState(false);

  // Covers a link to an upload that is gone or can't be corrected. Going on would open an empty
  // form and send a new document in place of a correction.
  if (edit && !edited) return <Redirect href={DOCUMENTS_PATH} />;
  const { t } = ctx;
  const vm = uploadFormVM(ctx, upload.form, upload.faults);
  const cameBack = edited && uploadErrorText(ctx, edited);
  // One banner at a time, by rank: a failed save, then the count of fields to check, then the
  // reason the upload came back. The count waits for a first attempt, so a returned upload opens
  // with its reason, which is shown again once the fields have no faults.
  const banner = upload.hasFailed ? t('payroll.upload_not_saved') : (upload.wasTried && vm.banner) || cameBack;

  // Asks first, because the row is removed for good from the person's view. Any answer but discard
  // leaves it alone, and the page stays open if discarding does not succeed.
  async function discard(rowId: string): Promise<void> {
    const buttons = [
      { key: 'discard', label: t('payroll.discard'), style: 'destructive' },
      { key: 'keep', label: t('common.cancel'), style: 'cancel' },
    ] as const;
    const answer = await ask({ title: t('payroll.discard_title'), body: t('payroll.discard_body'), buttons });
    if (answer === 'discard' && discardUpload(realWritePorts, rowId)) nav.back();
  }

  // The send button goes back only when submit returns true; otherwise the form stays with its
  // input and now shows its faults. The discard button needs a returned upload, as a new one has
  // no row yet. A picker error is entered as an unreadable file, so it appears at the file field.
  return (
    <TaskFrame
      title={t('payroll.send_document')}
      onBack={() => nav.back()}
      backLabel={t('common.back')}
      bar={<StickyBar label={t('payroll.send_to_hr')} bottom={0} onPress={() => upload.submit() && nav.back()} />}
    >
      <View style={{ gap: 18 }}>
        {banner && <ErrorBanner text={banner} />}
        <UploadFields form={upload.form} vm={vm} onChange={upload.change} onPick={() => setPicking(true)} />
        <Note text={t('payroll.stays_encrypted_until_sent')} />
        {edited && (
          <GhostButton danger icon="trash" label={t('payroll.discard')} onPress={() => void discard(edited.id)} />
        )}
      </View>
      <AttachSheet
        ctx={ctx}
        visible={isPicking}
        title={t('payroll.add_the_file')}
        onClose={() => setPicking(false)}
        onPicked={(source) => upload.pick(source)}
        onPickError={() => upload.refuseFile('unreadable')}
      />
    </TaskFrame>
  );
}
