import { useState } from 'react';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { clock } from '@/platform/clock/clock';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { FieldError } from '@/ui/form/FieldError';
import { FormField } from '@/ui/form/FormField';
import { pickTaskFile, realPhotoPorts } from '@/ui/pick/attachPorts';
import type { PickKind } from '@/ui/pick/pickAttachment';
import { useIsPicking } from '@/ui/pick/runningPicks';
import { joinA11y } from '@/ui/text/joinA11y';

import { Block } from '../../kit/Block';
import { GhostChange } from '../../kit/GhostChange';
import { LimitedText } from '../../kit/LimitedText';
import { DONE_FILES_MAX, NOTE_MAX } from '../data/limits';
import { pickProof, type ProofFile } from '../data/pickProof';
import { fileLabel } from '../model/detailVM';
import { FileRow } from './FileRow';
import { ProofSourceSheet } from './ProofSourceSheet';

interface Props {
  ctx: ViewContext;
  busy: boolean;
  /** Answers whether the report was taken or queued. */
  onSend: (note: string, files: readonly ProofFile[]) => Promise<boolean>;
}

const PORTS = { photos: realPhotoPorts, document: pickTaskFile, now: clock.now };

/** The employee says that the task is done, and proves it. */
export function ReportForm({ ctx, busy, onSend }: Props) {
  const { t } = ctx;
  const [note, setNote] = useState('');
  const [files, setFiles] = useState<readonly ProofFile[]>([]);
  const [isChoosing, setIsChoosing] = useState(false);
  const [error, setError] = useState<TextKey | null>(null);
  const isPicking = useIsPicking();
  const room = DONE_FILES_MAX - files.length;

  async function pick(source: PickKind): Promise<void> {
    const picked = await pickProof(PORTS, source, room);
    setError(picked.error);
    setFiles((held) => [...held, ...picked.files].slice(0, DONE_FILES_MAX));
  }
  async function send(): Promise<void> {
    setError(null);
    if (!(await onSend(note, files))) return;
    setNote('');
    setFiles([]);
  }

  return (
    <Block title={t('tasks.report_title')} explain={t('tasks.report_explain')}>
      {files.map((file) => {
        const [label, name] = [fileLabel(ctx, file.mime), file.name && isolate(file.name)];
        const remove = (
          <GhostChange
            danger
            label={t('tasks.remove_file')}
            a11y={joinA11y(t('tasks.remove_file'), name ?? label)}
            disabled={busy}
            onPress={() => setFiles((held) => held.filter((each) => each !== file))}
          />
        );
        const picture = file.mime.startsWith('image/') ? file.uri : null;
        return <FileRow key={file.key} label={label} name={name} picture={picture} end={remove} />;
      })}
      {room > 0 && (
        <GhostButton
          icon="clip"
          label={t('tasks.add_file')}
          disabled={busy || isPicking}
          onPress={() => setIsChoosing(true)}
        />
      )}
      <FieldError text={error && t(error)} />
      <FormField label={t('tasks.note')} optional={t('common.optional')}>
        <LimitedText label={t('tasks.note')} value={note} max={NOTE_MAX} onChange={setNote} />
      </FormField>
      <PulseCta label={t('tasks.mark_done')} disabled={files.length === 0} busy={busy} onPress={() => void send()} />
      <ProofSourceSheet
        ctx={ctx}
        visible={isChoosing}
        onClose={() => setIsChoosing(false)}
        onPicked={pick}
        onPickError={() => setError('services.error_file_unreadable')}
      />
    </Block>
  );
}
