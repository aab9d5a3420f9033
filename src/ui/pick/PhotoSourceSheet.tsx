import { tx, type ViewContext } from '@/core/format/viewContext';

import { SourceSheet, type SourceSheetProps } from './SourceSheet';

export type PhotoSourceKey = 'camera' | 'library';

export const photoSources = (ctx: ViewContext) =>
  [
    { key: 'camera', icon: 'camera', label: tx(ctx, 'services.take_a_photo') },
    { key: 'library', icon: 'image', label: tx(ctx, 'services.choose_a_photo') },
  ] as const;

/** Where the photo comes from. */
export function PhotoSourceSheet({ ctx, title, ...sheet }: SourceSheetProps<PhotoSourceKey> & { ctx: ViewContext }) {
  return (
    <SourceSheet {...sheet} title={title ?? tx(ctx, 'services.add_photos') ?? undefined} sources={photoSources(ctx)} />
  );
}
