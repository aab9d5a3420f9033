/*
 * Lists the files and papers of one target and opens the sheet that adds another. The rows come
 * from the props alone, so an upload shows up only once the parent passes new files.
 */
import { useState } from 'react';

import { GhostButton } from '@/ui/button/GhostButton';

import type { PoFile, PoPapers } from '../data/file';
import type { UploadTarget } from '../data/multipart';
import { poWrites } from '../data/poWrites';
import { Meta } from '../kit/PoText';
import { Section } from '../kit/Section';
import { usePoCtx } from '../kit/usePoCtx';
import { fileRows } from '../model/files';
import { AddFileSheet } from './AddFileSheet';
import { FileRowView } from './FileRowView';

interface Props {
  target: UploadTarget;
  files: readonly PoFile[];
  papers?: PoPapers | null;
  where: string;
}

/** The files of an order or a task, and the way to add one. */
export function FilesBlock({ target, files, papers = null, where }: Props) {
  const ctx = usePoCtx();
  const [isAdding, setIsAdding] = useState(false);
  // The arrow given to `onSubmit` must return what `send` gives. If it returned nothing, the sheet
  // would take that as finished and close even after a failed upload.
  return (
    <Section title={ctx.t('po.files_title')}>
      {files.length === 0 && <Meta>{ctx.t('po.fl_empty')}</Meta>}
      {fileRows(ctx, files, papers).map((row) => (
        <FileRowView key={row.id} row={row} />
      ))}
      <GhostButton icon="clip" label={ctx.t('po.add_file')} onPress={() => setIsAdding(true)} />
      <AddFileSheet
        visible={isAdding}
        onClose={() => setIsAdding(false)}
        where={where}
        onSubmit={({ file, docType, subtype }, send) => send(poWrites.upload(target, file, docType, subtype))}
      />
    </Section>
  );
}
