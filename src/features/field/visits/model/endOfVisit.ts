import type { JsonRecord } from '@/core/feature/parse';

import type { CrmClient } from '../../clientbook/crmClient';
import { elapsedNow } from '../../kit/Elapsed';
import type { CallFields, CrmVisit } from '../../workday/crmVisit';
import { buildOutletMetadata, buildPharmacyMetadata } from './answerRecords';
import type { CallForm, CallKind, Requirement } from './callForm';

function samplesToMap(samples: CallForm['samples']): Record<string, number> {
  const pieces = new Map<string, number>();
  for (const { product, qty } of samples) if (product && qty > 0) pieces.set(product, (pieces.get(product) ?? 0) + qty);
  return Object.fromEntries(pieces);
}

/** The samples of a product that was taken off again were never given. */
const givenSamples = ({ samples, products }: CallForm): Record<string, number> =>
  samplesToMap(samples.filter(({ product }) => products.includes(product)));

export function endFields(kind: CallKind, form: CallForm, nextVisit: Date | null): Partial<CallFields> {
  const metadata =
    buildPharmacyMetadata(kind, form.products, form.pharmacy) ?? buildOutletMetadata(kind, form.products, form.outlet);
  return {
    products_discussed: form.products,
    samples_given: givenSamples(form),
    doctor_reaction: kind === 'doctor' ? form.reaction : null,
    notes: form.notes,
    next_visit_at: nextVisit?.toISOString() ?? null,
    ...(metadata && { metadata }),
  };
}

export type PhotoKind = 'clinic' | 'place';

/** The one photo that the visit needs. The sign of a first visit shows the place too. */
export function photoNeeded(isFirstVisit: boolean, marks: JsonRecord): PhotoKind | null {
  if (isFirstVisit) return 'clinic';
  return marks['gps_unavailable'] === true || marks['far_start'] === true ? 'place' : null;
}

export const isProved = (needed: PhotoKind | null, taken: PhotoKind | null): boolean =>
  needed === null || taken === 'clinic' || taken === needed;

interface EndFacts {
  readonly lacksPhoto: PhotoKind | null;
  readonly isFarOpen: boolean;
  readonly openTasks: number;
  readonly missing: readonly Requirement[];
}

export const END_REFUSALS = {
  clinic: 'visit.clinicPhoto.required',
  place: 'visitRules.placePhoto.required',
  far: 'visitRules.far.requiredToEnd',
  tasks: 'tasks.client.required',
  answers: 'visit.required.toast',
} as const;
export type EndRefusal = keyof typeof END_REFUSALS;

/** The first thing that keeps the visit from ending. */
export function endRefusal({ lacksPhoto, isFarOpen, openTasks, missing }: EndFacts): EndRefusal | null {
  if (lacksPhoto) return lacksPhoto;
  if (isFarOpen) return 'far';
  if (openTasks > 0) return 'tasks';
  return missing.length > 0 ? 'answers' : null;
}

/** All that the done page shows: it reads nothing. */
export function doneFigures(visit: CrmVisit, fields: Partial<CallFields>, client: CrmClient | undefined) {
  return {
    elapsed: elapsedNow(visit.started_at),
    reaction: String(fields.doctor_reaction ?? ''),
    productsCount: String(fields.products_discussed?.length ?? 0),
    // a client without a pin has no fence to be outside of
    inFence:
      visit.start_in_geofence === null || visit.start_distance_m === null
        ? ''
        : String(Number(visit.start_in_geofence)),
    outside: client && client.list_status !== 'mine' ? '1' : '',
    approver: client?.approver_name ?? '',
  };
}
