/*
 * Builds the create and edit requests for an activity from one draft; both share the part that
 * withPhotos makes from the photos and the body.
 */
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import type { PathSource } from '@/core/feature/pathSource';
import { pathOf } from '@/core/net/paths';

import { type Uploads, withPhotos } from '../../kit/saving';
import type { ActivityDraft } from './draft';

/**
 * Notes of blanks only are sent as null, and " Fair " as "Fair".
 */
const bodyOf = ({ title, brandId, date, notes }: ActivityDraft, ids: readonly string[]) => ({
  title: title.trim(),
  brand_id: brandId,
  activity_date: date,
  notes: notes.trim() || null,
  photo_file_ids: ids,
});

/** What the form sends. */
export function activityWrites({ write }: Pick<PathSource, 'write'>, draft: ActivityDraft, uploads: Uploads) {
  const { photos } = draft;
  const named = withPhotos(write, photos, uploads, (ids) => bodyOf(draft, ids));
  // Takes the trimmed values, so that the description of a repeat matches what is sent; the ids
  // play no part here.
  const { title, notes } = bodyOf(draft, []);
  return {
    create: (): OnlineWrite => ({
      method: 'POST',
      path: '/activities',
      repeat: {
        about: draft.brandId ?? '',
        key: 'client_uuid',
        // the photos count by their number: an upload has a new id each time
        says: { title, notes, date: draft.date, photos: photos.map(() => ({})) },
        read: (answer) => Promise.resolve(answer),
      },
      ...named,
    }),
    // Sending the same values to the same report twice leaves it the same.
    edit: (id: string): OnlineWrite => ({
      method: 'PATCH',
      path: pathOf('/activities', id),
      repeat: 'harmless',
      ...named,
    }),
  };
}
