/*
 * Builds the content part of the composer from a draft and its errors. Titles and texts repeat for
 * each chosen language, the time shows for anything but an announcement, and place and link only
 * for a meeting. Errors are looked up by field and placed beside the part they belong to.
 */
import type { ViewContext } from '@/core/format/viewContext';

import { dateShort } from '../../model/words';
import { type DraftError, errorText } from './checks';
import { BODY, fileCount, MAX_ATTACHMENTS, needsText, type NewsDraft, sidesOf, TITLE } from './draft';

const LANGUAGES = [
  ['ar', 'news.arabic'],
  ['en', 'services.english'],
  ['both', 'news.both'],
] as const;
const IN = { ar: 'arabic', en: 'english' } as const;

/** `edit`: of a published post, which takes no further photos. */
export function contentVM(ctx: ViewContext, draft: NewsDraft, errors: readonly DraftError[], edit: boolean) {
  const { t } = ctx;
  const { kind, date, kept } = draft;
  const error = (field: DraftError['field']) => errorText(ctx, errors, field);
  const isTimed = kind !== 'announcement';
  // An error of the end shows under the time, and only when the start has none. Room for photos is
  // what remains of 10: with 2 kept and 3 picked, 5 more fit.
  return {
    languages: LANGUAGES.map(([value, key]) => ({ value, label: t(key), selected: value === draft.language })),
    titles: sidesOf(draft).map((side) => ({
      field: TITLE[side],
      label: t(`news.title_in_${IN[side]}`),
      error: error(`title_${side}`),
    })),
    when: isTimed
      ? {
          label: t(kind === 'meeting' ? 'news.when' : 'news.due'),
          display: date && dateShort(ctx, date),
          error: error('when') ?? error('end'),
        }
      : null,
    where: kind === 'meeting' ? { placeError: error('place'), linkError: error('link') } : null,
    texts: sidesOf(draft).map((side) => ({
      field: BODY[side],
      label: t(`news.text_in_${IN[side]}`),
      optional: needsText(draft) ? null : t('common.optional'),
      error: error(`text_${side}`),
    })),
    remind: isTimed ? t('news.remind_the_day_before_and_1') : null,
    photos: edit
      ? null
      : { kept: kept > 0 ? t('news.photos_kept', { count: kept }) : null, room: MAX_ATTACHMENTS - fileCount(draft) },
  };
}

export type ContentVM = ReturnType<typeof contentVM>;
