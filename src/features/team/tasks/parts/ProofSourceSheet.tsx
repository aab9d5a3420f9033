import { useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { canPickPdf } from '@/ui/pick/attachPorts';
import { photoSources } from '@/ui/pick/PhotoSourceSheet';
import type { PickKind } from '@/ui/pick/pickAttachment';
import { SourceSheet, type SourceSheetProps } from '@/ui/pick/SourceSheet';

export function ProofSourceSheet({ ctx, ...sheet }: SourceSheetProps<PickKind> & { ctx: ViewContext }) {
  const [hasDocuments] = useState(canPickPdf);
  const documents = { key: 'pdf', icon: 'doc', label: hasDocuments ? ctx.t('tasks.choose_file') : null } as const;
  return (
    <SourceSheet<PickKind> {...sheet} title={ctx.t('tasks.add_file')} sources={[...photoSources(ctx), documents]} />
  );
}
