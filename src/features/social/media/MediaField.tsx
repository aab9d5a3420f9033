/*
 * Joins the chooser, the uploads and the tile strip into one form field. Chosen files go from the
 * chooser to `uploads.add`, removals go to `uploads.cancel` whatever the tile's state, and
 * reordering goes through `update`. The callbacks are kept stable because MediaStrip is memoised
 * and would otherwise redraw with each keystroke in the form.
 */
import { useCallback } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { FormField } from '@/ui/form/FormField';

import type { MediaKind } from '../data/mediaPorts';
import { Hint } from '../kit/Hint';
import { type DraftMedia, moved, type UpdateMedia } from './draftMedia';
import { MediaStrip } from './MediaStrip';
import { uploadFailureText } from './uploadTexts';
import { useMediaChooser } from './useMediaChooser';
import type { Uploads } from './useUploads';

interface Props {
  ctx: ViewContext;
  kind: MediaKind;
  /** How many more files fit. */
  room: number;
  media: readonly DraftMedia[];
  update: UpdateMedia;
  uploads: Uploads;
  error?: string;
}

export function MediaField({ ctx, kind, room, media, update, uploads, error }: Props) {
  // `sheet` has to be rendered below for the chooser to have its place on screen.
  const { start, sheet } = useMediaChooser(ctx, uploads.add);
  const add = useCallback(() => start(kind, room), [start, kind, room]);
  // Hands over a function, not a finished list, so the move applies to the list as it is at that
  // moment.
  const move = useCallback((from: number, to: number) => update(moved(from, to)), [update]);
  // Shown together with the form's own `error`, each on its own line.
  const failure = uploads.failure && uploadFailureText(ctx, uploads.failure);
  return (
    <FormField
      label={ctx.t(kind === 'video' ? 'design.video' : 'events.photos')}
      error={[error, failure].filter(Boolean).join('\n')}
    >
      <MediaStrip ctx={ctx} media={media} onAdd={room > 0 ? add : undefined} onRemove={uploads.cancel} onMove={move} />
      {media.some(({ state }) => state === 'failed') && <Hint text={ctx.t('social.failed_file_hint')} />}
      {media.length > 1 && <Hint text={ctx.t('social.reorder_hint')} />}
      {sheet}
    </FormField>
  );
}
