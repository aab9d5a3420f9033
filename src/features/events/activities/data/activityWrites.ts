import type { OnlineWrite } from '@/core/feature/onlineWrite';
import type { PathSource } from '@/core/feature/pathSource';
import { pathOf } from '@/core/net/paths';

import { idsOf, type Uploads, withPhotos } from '../../kit/saving';
import { parseActivity } from '../report';
import { type ActivityDraft, draftFrom } from './draft';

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
  return {
    create: (): OnlineWrite => ({
      method: 'POST',
      path: '/activities',
      repeat: {
        about: draft.brandId ?? '',
        key: 'client_uuid',
        isAsSent(answer) {
          const report = parseActivity(answer);
          const there = report && bodyOf(draftFrom(report), idsOf(draftFrom(report).photos, uploads));
          return JSON.stringify(there) === JSON.stringify(bodyOf(draft, idsOf(photos, uploads)));
        },
      },
      ...named,
    }),
    edit: (id: string): OnlineWrite => ({
      method: 'PATCH',
      path: pathOf('/activities', id),
      repeat: 'harmless',
      ...named,
    }),
  };
}
