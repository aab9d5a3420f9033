import { useState } from 'react';

import { tx, type ViewContext } from '@/core/format/viewContext';

import { canPickPdf } from './attachPorts';
import { photoSources } from './PhotoSourceSheet';
import type { PickKind } from './pickAttachment';
import { SourceSheet, type SourceSheetProps } from './SourceSheet';

interface Props extends SourceSheetProps<PickKind> {
  ctx: ViewContext;
  photosOnly?: boolean;
  /** Adds a last choice. */
  video?: { readonly label: string; readonly onPicked: () => unknown };
}

/** Where a paper comes from: the camera, the photos or the files. */
export function AttachSheet({ ctx, title, photosOnly = false, video, onPicked, ...sheet }: Props) {
  const [hasPdf] = useState(canPickPdf);
  const others = [
    { key: 'pdf', icon: 'doc', label: hasPdf ? tx(ctx, 'services.choose_a_pdf') : null },
    { key: 'video', icon: 'play', label: video?.label ?? null },
  ] as const;
  return (
    <SourceSheet<PickKind | 'video'>
      {...sheet}
      title={title ?? tx(ctx, 'services.add_attachment') ?? undefined}
      sources={[...photoSources(ctx), ...(photosOnly ? [] : others)]}
      onPicked={(kind) => (kind === 'video' ? video?.onPicked() : onPicked(kind))}
    />
  );
}
