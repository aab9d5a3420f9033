import type { JsonRecord } from '@/core/feature/parse';

import type { CrmClient } from '../../clientbook/crmClient';
import type { SignShot } from '../../kit/signShot';
import { isCallable } from '../contactLinks';

export const CHANGE_FIELDS = ['arabic_name', 'name', 'phone', 'speciality', 'class', 'location'] as const;
export type ChangeField = (typeof CHANGE_FIELDS)[number];

export interface ChangeDraft {
  /** The ticked fields. For "location": "move" or "clinic". */
  readonly values: Readonly<Partial<Record<ChangeField, string>>>;
  readonly shot: SignShot | null;
  readonly note: string;
}
export const NO_CHANGE: ChangeDraft = { values: {}, shot: null, note: '' };

/** What a field's editor begins with. */
export function firstValue(client: CrmClient, field: ChangeField): string {
  if (field === 'location') return 'move';
  if (field === 'speciality') return '';
  return (field === 'class' ? client.client_tag : client[field]) ?? '';
}

/** Null while nothing is ticked, or a ticked field is empty, unchanged, without its photo or no number to call. */
export function changesOf(client: CrmClient, { values, shot }: ChangeDraft): JsonRecord | null {
  const entries = CHANGE_FIELDS.flatMap((field): [string, unknown][] => {
    const value = values[field]?.trim();
    if (value === undefined) return [];
    const isNoNumber = field === 'phone' && !isCallable(value);
    if (field !== 'location') return [[field, isNoNumber || value === firstValue(client, field) ? null : value]];
    return [[field, shot && { lat: shot.lat, lng: shot.lng, ...(value === 'clinic' && { new_clinic: true }) }]];
  });
  return entries.length > 0 && entries.every(([, value]) => value) ? Object.fromEntries(entries) : null;
}
