import { type JsonRecord, textOf, textOrEmpty } from '@/core/feature/parse';
import type { KeyAfter } from '@/core/lang/i18n';

import type { BonusType } from '../data/bonusRecords';
import type { NewItem, NewRequest } from '../data/bonusWrites';
import { BONUS_TYPES } from './bonusWords';

export const BONUS_STEPS = [
  'bonusApp.stepBrandType',
  'bonusApp.stepClient',
  'bonusApp.stepItems',
  'bonusApp.stepPhotosSubmit',
] as const;

export interface BonusRequestDraft {
  readonly brand_id: string | null;
  readonly type: BonusType | null;
  readonly clientName: string;
  readonly clientPhone: string;
  readonly notes: string;
  /** By item. */
  readonly quantities: Readonly<Record<string, number>>;
}

export const EMPTY_DRAFT: BonusRequestDraft = {
  brand_id: null,
  type: null,
  clientName: '',
  clientPhone: '',
  notes: '',
  quantities: {},
};

/** The items belong to the brand. */
export const withBrand = (draft: BonusRequestDraft, brand_id: string): BonusRequestDraft =>
  brand_id === draft.brand_id ? draft : { ...draft, brand_id, quantities: {} };

/** The draft as the server has its request: what was corrected after a lost answer has not reached it. */
export const asFiled = (draft: BonusRequestDraft, row: JsonRecord): BonusRequestDraft => ({
  ...withBrand(draft, textOf(row['brand_id']) ?? ''),
  type: BONUS_TYPES.find(({ value }) => value === row['type'])?.value ?? draft.type,
  clientName: textOrEmpty(row['client_name']),
  clientPhone: textOrEmpty(row['client_phone']),
  notes: textOrEmpty(row['notes']),
});

export const itemsIn = ({ quantities }: BonusRequestDraft): NewItem[] =>
  Object.entries(quantities).flatMap(([item_id, requested_qty]) =>
    requested_qty > 0 ? { item_id, requested_qty } : [],
  );

/** What a step still needs before the next may open. */
export function missingIn(draft: BonusRequestDraft, step: number): KeyAfter<'bonusApp.need_'> | null {
  if (step === 0 && !draft.brand_id) return 'brand';
  if (step === 0 && !draft.type) return 'type';
  if (step === 1 && !draft.clientName.trim()) return 'client';
  return step === 2 && itemsIn(draft).length === 0 ? 'items' : null;
}

/** The row to file; null for a draft without brand or type. */
export function requestRow(draft: BonusRequestDraft, requestedBy: string): NewRequest | null {
  const { brand_id, type, clientName, clientPhone, notes } = draft;
  if (!brand_id || !type) return null;
  return {
    brand_id,
    type,
    client_name: clientName.trim(),
    client_phone: clientPhone.trim() || undefined,
    notes: notes.trim() || undefined,
    requested_by: requestedBy,
  };
}
