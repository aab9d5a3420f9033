/*
 * Makes the form's starting values, either empty for today or from an existing report.
 */
import { baghdadDay } from '@/core/format/days';

import { type PhotoDraft, storedPhoto } from '../../kit/photos';
import type { EventsBootstrap } from '../../rights';
import type { ActivityReport } from '../report';

export interface ActivityDraft {
  readonly title: string;
  readonly brandId: string | null;
  readonly date: string;
  readonly notes: string;
  readonly photos: readonly PhotoDraft[];
}

export function initialDraft(now: number, boot: EventsBootstrap | null): ActivityDraft {
  // A brand is preselected only if it is the single one: with none, with two or without boot data,
  // brandId stays null.
  const [only, ...others] = boot?.ownBrands ?? [];
  return {
    title: '',
    brandId: only && others.length === 0 ? only.id : null,
    date: baghdadDay(now),
    notes: '',
    photos: [],
  };
}

/**
 * Missing notes become an empty string for the text field.
 */
export const draftFrom = ({ title, brand, date, notes, photos }: ActivityReport): ActivityDraft => ({
  title,
  brandId: brand.id,
  date,
  notes: notes ?? '',
  photos: photos.map(({ fileId }) => storedPhoto(fileId)),
});
