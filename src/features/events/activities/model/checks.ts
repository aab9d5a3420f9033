import type { InvalidField } from '@/core/sync/pull/readState';

import { atFields, type FormError, type FormErrors, refusedTitle, titleError } from '../../kit/formErrors';
import { PHOTOS_MAX } from '../../kit/photos';
import { withinReportWindow } from '../../kit/reportWindow';
import type { ActivityDraft } from '../data/draft';

export const NOTES_MAX = 2000;

type ActivityField = 'title' | 'brand' | 'date' | 'notes' | 'photos';

const NO_BRAND: FormError = { key: 'events.error_brand_required' };
const BAD_DATE: FormError = { key: 'events.activity_date_hint' };
const TOO_MANY: FormError = { key: 'events.error_photos' };

export const checkActivity = (draft: ActivityDraft, now: number): FormErrors<ActivityField> => ({
  ...titleError(draft.title),
  ...(!draft.brandId && { brand: NO_BRAND }),
  ...(!withinReportWindow(draft.date, now) && { date: BAD_DATE }),
  ...(draft.photos.length > PHOTOS_MAX && { photos: TOO_MANY }),
});

export const activityServerErrs = (fields: readonly InvalidField[]) =>
  atFields<ActivityField>(fields, ({ field, code }) => {
    if (field === 'title') return ['title', refusedTitle(code)];
    if (field === 'notes' && code === 'too_long')
      return ['notes', { key: 'services.error_too_long', params: { max: NOTES_MAX } }];
    if (field === 'photo_file_ids')
      return ['photos', code === 'too_many' ? TOO_MANY : { key: 'events.error_photo_upload' }];
    if (field === 'activity_date' || code === 'date_out_of_range') return ['date', BAD_DATE];
    if (field !== 'brand_id' && code !== 'brand_not_allowed') return null;
    return ['brand', code.endsWith('not_allowed') ? { key: 'events.error_activity_brand_not_allowed' } : NO_BRAND];
  });
