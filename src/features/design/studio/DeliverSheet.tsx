import { type ComponentProps, useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { cryptoUuid } from '@/core/storage/randomValues';
import { pickers } from '@/platform/pickers/pickers';
import { GhostButton } from '@/ui/button/GhostButton';
import { FormField } from '@/ui/form/FormField';
import { SourceSheet } from '@/ui/pick/SourceSheet';

import { ActionSheet } from '../desk/ActionSheet';
import { Caption } from '../desk/Caption';
import type { KeyedFile } from '../desk/fileLimits';
import { PickedFiles } from '../form/PickedFiles';
import { pickFromFiles, pickMedia } from '../form/pickMedia';
import { TextField } from '../form/TextField';
import {
  addFinalFiles,
  type NewVersion,
  SHEET_TEXT_MAX,
  VERSION_FILES_MAX,
  VERSION_MAX_MB,
  VERSION_MIMES,
} from './studioWrites';

interface Props extends Pick<ComponentProps<typeof ActionSheet>, 'visible' | 'title' | 'busy' | 'error' | 'onClose'> {
  readonly ctx: ViewContext;
  readonly next: number;
  /** Whether it was delivered. */
  readonly onSend: (version: NewVersion, onProgress: (done: number) => void) => Promise<boolean>;
}

const emptySet = () => ({ files: [] as readonly KeyedFile[], clientUuid: cryptoUuid() });

/** It stays mounted while it is closed: after a failed send the files and their UUID are still there. */
export function DeliverSheet({ ctx, next, onSend, error, ...sheet }: Props) {
  const { t } = ctx;
  const [set, setSet] = useState(emptySet);
  const [message, setMessage] = useState('');
  const [isChoosing, setChoosing] = useState(false);
  const [done, setDone] = useState<number | null>(null);
  const [refusal, setRefusal] = useState<string | null>(null);
  const hold = (picked: readonly KeyedFile[]) => setSet({ ...emptySet(), files: picked });

  async function add(from: 'library' | 'pdf'): Promise<void> {
    // one more than fits, so that the designer is told of the limit
    const limit = VERSION_FILES_MAX + 1;
    const picked = await (from === 'pdf'
      ? pickFromFiles(VERSION_MIMES, limit, VERSION_MAX_MB)
      : pickMedia(['image', 'video'], limit, VERSION_MAX_MB));
    if (picked.length === 0) return;
    const added = addFinalFiles(ctx, set.files, picked, cryptoUuid);
    if (added.files.length > set.files.length) hold(added.files);
    setRefusal(added.error);
  }

  async function send(): Promise<void> {
    setRefusal(null);
    const isDelivered = await onSend({ ...set, message }, setDone);
    setDone(null);
    if (!isDelivered) return;
    hold([]);
    setMessage('');
  }

  const sources = [
    { key: 'library', icon: 'image', label: t('services.choose_a_photo') },
    { key: 'pdf', icon: 'doc', label: pickers.hasDocuments() ? t('design.choose_design_files') : null },
  ] as const;
  return (
    <ActionSheet
      {...sheet}
      error={refusal ?? error}
      confirm={t('design.deliver_version', { version: next })}
      disabled={set.files.length === 0}
      onConfirm={() => void send()}
    >
      <FormField label={t('design.final_files')}>
        <PickedFiles
          files={set.files}
          onRemove={sheet.busy ? undefined : (at) => hold(set.files.filter((_, place) => place !== at))}
        />
        {set.files.length < VERSION_FILES_MAX && (
          <GhostButton
            icon="plus"
            label={t('design.add_a_file')}
            disabled={sheet.busy}
            onPress={() => setChoosing(true)}
          />
        )}
        {done !== null && <Caption text={t('design.uploading_n_of', { done, total: set.files.length })} />}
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
        onClose={() => setChoosing(false)}
      />
    </ActionSheet>
  );
}
