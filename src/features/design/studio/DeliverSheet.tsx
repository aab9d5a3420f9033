/*
 * Collects the final files and a message for one version and hands them to `onSend`. Picked files
 * pass through `addFinalFiles`, which returns the new list together with a possible refusal. Files
 * and message are emptied only after a send that reports success. The version number is frozen
 * during a send and while its error is shown, so that a repeat asks for the same version.
 */
import { type ComponentProps, useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { cryptoUuid } from '@/core/storage/randomValues';
import { pickers } from '@/platform/pickers/pickers';
import { GhostButton } from '@/ui/button/GhostButton';
import { FormField } from '@/ui/form/FormField';
import { useIsPicking } from '@/ui/pick/runningPicks';
import { SourceSheet } from '@/ui/pick/SourceSheet';

import { ActionSheet } from '../desk/ActionSheet';
import { Caption } from '../desk/Caption';
import type { KeyedFile } from '../desk/fileLimits';
import { PickedFiles } from '../form/PickedFiles';
import { pickFromFiles, pickMedia } from '../form/pickMedia';
import { TextField } from '../form/TextField';
import { addFinalFiles, SHEET_TEXT_MAX, VERSION_FILES_MAX, VERSION_MAX_MB, VERSION_MIMES } from './studioWrites';

interface Props extends Pick<ComponentProps<typeof ActionSheet>, 'visible' | 'title' | 'busy' | 'error' | 'onClose'> {
  readonly ctx: ViewContext;
  /**
   * The version number the page expects next; it is used only while no send is running and no
   * error is shown.
   */
  readonly next: number;
  /** Whether it was delivered. */
  readonly onSend: (
    version: number,
    picked: readonly KeyedFile[],
    message: string,
    onProgress: (done: number | null) => void,
  ) => Promise<boolean>;
}

/** It stays mounted while it is closed: after a failed send the files are still there. */
export function DeliverSheet({ ctx, next, onSend, error, ...sheet }: Props) {
  const { t } = ctx;
  // The list is replaced, not changed in place. Once it holds `VERSION_FILES_MAX` files the button
  // for adding more is gone, and while it is empty the sheet cannot be confirmed.
  const [held, hold] = useState<readonly KeyedFile[]>([]);
  const [message, setMessage] = useState('');
  const [isChoosing, setChoosing] = useState(false);
  // Null means that no upload is being counted, and the progress line is then left out.
  const [done, setDone] = useState<number | null>(null);
  // Shown ahead of the `error` prop, so `send` has to clear it first; otherwise an old message
  // about picking would cover the answer to the send.
  const [refusal, setRefusal] = useState<string | null>(null);
  // While a pick or a send is running, files can be neither added nor removed, so the list on
  // screen stays the one being sent.
  const isFixed = useIsPicking() || sheet.busy;
  // after a lost answer the page may know the version already that this sheet still asks about
  const [tried, setTried] = useState(next);
  // With `next` at 3, a send stores 3 in `tried`. If the answer is lost and the page then reports
  // 4, the error keeps this at 3; once the error is gone it becomes 4.
  const version = sheet.busy || error ? tried : next;

  async function add(from: 'library' | 'pdf'): Promise<void> {
    // one more than fits, so that the designer is told of the limit
    const limit = VERSION_FILES_MAX + 1;
    const picked = await (from === 'pdf'
      ? pickFromFiles(VERSION_MIMES, limit, VERSION_MAX_MB)
      : pickMedia(['image', 'video'], limit, VERSION_MAX_MB));
    // A cancelled pick leaves the files and an earlier refusal as they were.
    if (picked.length === 0) return;
    // Takes the files already held as well, so the new ones are judged together with them.
    const added = addFinalFiles(ctx, held, picked, cryptoUuid);
    hold(added.files);
    setRefusal(added.error);
  }

  async function send(): Promise<void> {
    setRefusal(null);
    // Set before `onSend`, because from the moment the sheet is busy the version is read from
    // `tried`.
    setTried(version);
    // On false, files and message stay for another try.
    if (!(await onSend(version, held, message, setDone))) return;
    hold([]);
    setMessage('');
  }

  // Without a document picker on the device the second source has a null label.
  const sources = [
    { key: 'library', icon: 'image', label: t('services.choose_a_photo') },
    { key: 'pdf', icon: 'doc', label: pickers.hasDocuments() ? t('design.choose_design_files') : null },
  ] as const;
  return (
    <ActionSheet
      {...sheet}
      error={refusal ?? error}
      confirm={t('design.deliver_version', { version })}
      disabled={held.length === 0}
      onConfirm={() => void send()}
    >
      <FormField label={t('design.final_files')}>
        <PickedFiles
          files={held}
          onRemove={isFixed ? undefined : (at) => hold(held.filter((_, place) => place !== at))}
        />
        {held.length < VERSION_FILES_MAX && (
          <GhostButton
            icon="plus"
            label={t('design.add_a_file')}
            disabled={isFixed}
            onPress={() => setChoosing(true)}
          />
        )}
        {done !== null && <Caption text={t('design.uploading_n_of', { done, total: held.length })} />}
      </FormField>
      <TextField
        optional
        label={t('design.message_to_cm')}
        value={message}
        onChange={setMessage}
        max={SHEET_TEXT_MAX}
      />
      <SourceSheet
        visible={isChoosing}
        title={t('design.add_a_file')}
        sources={sources}
        onPicked={add}
        onPickError={() => setRefusal(t('services.error_file_unreadable'))}
        onClose={() => setChoosing(false)}
      />
    </ActionSheet>
  );
}
