import { useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { FormField } from '@/ui/form/FormField';
import { AttachSheet } from '@/ui/pick/AttachSheet';
import type { PickKind } from '@/ui/pick/pickAttachment';
import { useIsPicking } from '@/ui/pick/runningPicks';

import { Block } from '../desk/Block';
import { Caption } from '../desk/Caption';
import { ATTACHMENT_MAX_MB, FIELD_FILES_MAX, type KeyedFile, REFERENCE_VIDEO_MAX_MB } from '../desk/fileLimits';
import { PickedFiles } from './PickedFiles';
import { pickReference } from './pickMedia';

interface Props {
  readonly ctx: ViewContext;
  readonly label: string;
  readonly value: readonly KeyedFile[];
  readonly onChange: (files: readonly KeyedFile[]) => void;
  readonly optional?: boolean;
  readonly error?: string | null;
  readonly max?: number;
  readonly accepts?: 'photos' | 'papers' | 'videos';
}

/** Files that go with a request. "papers" are photos and PDFs, and "videos" those and videos. */
export function AttachField({
  ctx,
  label,
  value,
  onChange,
  optional = true,
  error,
  max = FIELD_FILES_MAX,
  accepts = 'videos',
}: Props) {
  const { t } = ctx;
  const [isOpen, setOpen] = useState(false);
  const [refusal, setRefusal] = useState<string | null>(null);
  // also one for another field: its file comes into the list as it is now
  const isPicking = useIsPicking();

  async function add(kind: PickKind | 'video'): Promise<void> {
    const picked = await pickReference(ctx, kind);
    setRefusal(picked && 'refusal' in picked ? picked.refusal : null);
    if (picked && 'file' in picked) onChange([...value, picked.file]);
  }
  const video = accepts === 'videos' ? { label: t('design.choose_a_video'), onPicked: () => add('video') } : undefined;
  return (
    <FormField label={label} optional={optional ? t('design.optional') : null} error={refusal ?? error}>
      <Block gap={6}>
        <PickedFiles
          files={value}
          onRemove={isPicking ? undefined : (at) => onChange(value.filter((_, place) => place !== at))}
        />
        {value.length < max && (
          <GhostButton
            icon="plus"
            label={t('design.add_an_attachment')}
            disabled={isPicking}
            onPress={() => setOpen(true)}
          />
        )}
        {video && (
          <Caption text={t('design.files_up_to_mb', { mb: ATTACHMENT_MAX_MB, video_mb: REFERENCE_VIDEO_MAX_MB })} />
        )}
      </Block>
      <AttachSheet
        ctx={ctx}
        visible={isOpen}
        title={t('design.add_an_attachment')}
        photosOnly={accepts === 'photos'}
        video={video}
        onPicked={add}
        onPickError={() => setRefusal(t('services.error_file_unreadable'))}
        onClose={() => setOpen(false)}
      />
    </FormField>
  );
}
