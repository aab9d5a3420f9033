import { oneOf } from '@/core/feature/parse';

import type { PoBrand } from '../data/fields';
import type { PoMissingDates, PoRegistration } from '../data/registration';
import { REG_STAGES, type RegStage } from '../data/task';

const RENEW_DAYS = 180;

export interface RegistrationRow extends PoBrand {
  readonly skuId: string;
  readonly name: string;
  readonly pill: 'none' | 'valid' | 'renew' | 'expired';
  readonly registered: string | null;
  readonly expires: string | null;
}

function pillOf({ effective_status, expires_on, days_to_expiry: days }: PoRegistration): RegistrationRow['pill'] {
  if (!expires_on) return 'none';
  if (effective_status === 'expired' || (days ?? 0) < 0) return 'expired';
  return days !== null && days <= RENEW_DAYS ? 'renew' : 'valid';
}

/** One row a product, those without dates first. A renewed product is judged by its latest registration. */
export function registrationRows(
  registrations: readonly PoRegistration[],
  { products }: PoMissingDates,
): RegistrationRow[] {
  const rows = new Map<string, RegistrationRow>();
  const missing = new Set(products.map(({ sku_id: skuId }) => skuId));
  for (const each of products)
    rows.set(each.sku_id, {
      ...each,
      skuId: each.sku_id,
      name: each.sku_name,
      pill: 'none',
      registered: null,
      expires: null,
    });
  for (const each of registrations) {
    const { sku_id: skuId, approved_on: registered, expires_on: expires } = each;
    // with its last day alone a product still lacks its dates, and only "none" can be pressed to enter them
    const pill = missing.has(skuId) ? 'none' : pillOf(each);
    if (!rows.has(skuId) || (rows.get(skuId)?.expires ?? '') < (expires ?? ''))
      rows.set(skuId, { ...each, skuId, name: each.sku_name ?? skuId, pill, registered, expires });
  }
  return [...rows.values()];
}

export const regStageOf = (stage: unknown): RegStage => oneOf(stage, REG_STAGES) ?? 'preparing';

/** The authority may ask no questions at all, so that stage is never done by its place alone. */
export function regChainSteps(regStage: unknown, doneStages: readonly unknown[] = []) {
  const current = regStageOf(regStage);
  const stateOf = (stage: RegStage) => {
    if (current === 'approved') return stage !== 'questions' || doneStages.includes(stage) ? 'done' : 'later';
    if (stage === current) return 'cur';
    return REG_STAGES.indexOf(stage) < REG_STAGES.indexOf(current) ? 'done' : 'later';
  };
  return REG_STAGES.map((stage) => ({ stage, state: stateOf(stage) }) as const);
}

export const NEXT_STAGES: Readonly<Record<RegStage, readonly RegStage[]>> = {
  preparing: ['submitted'],
  submitted: ['review'],
  review: ['questions', 'approved'],
  questions: ['review', 'approved'],
  approved: [],
};

export const approvalDatesValid = (approvedOn: string | null, expiresOn: string | null): boolean =>
  approvedOn !== null && expiresOn !== null && expiresOn > approvedOn;
