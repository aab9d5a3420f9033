import { createEmitter } from '@/core/async/emitter';
import { drafts } from '@/core/feature/drafts';
import { type JsonRecord, listOf, numberOf, oneOf, recordOf, recordsOf, textOf } from '@/core/feature/parse';

import type { StagePicks } from '../../base/adoptionPicks';
import {
  buildOutletMetadata,
  buildPharmacyMetadata,
  parseOutletMetadata,
  parsePharmacyMetadata,
} from './answerRecords';
import { type CallForm, EMPTY_FORM, withDictation } from './callForm';
import type { PhotoKind } from './endOfVisit';

/** What is filled in of the open visit. Android may end the app behind the camera. */
export interface VisitDraft extends CallForm {
  /** The id that the visit keeps when the server has given it another. */
  readonly visitKey: string;
  readonly picks: StagePicks;
  readonly photo: PhotoKind | null;
  readonly isFarAnswered: boolean;
}

const emptyDraft = (visitKey: string): VisitDraft => ({
  ...EMPTY_FORM,
  visitKey,
  picks: {},
  photo: null,
  isFarAnswered: false,
});

const stored = drafts<JsonRecord>('field.visit-drafts', recordOf);

export function readDraft(visitKey: string): VisitDraft {
  const kept = stored.get(visitKey);
  if (!kept) return emptyDraft(visitKey);
  return {
    visitKey,
    products: listOf(kept['products'], textOf),
    samples: recordsOf(kept['samples'], ({ product, qty }) => ({
      product: textOf(product) ?? '',
      qty: numberOf(qty) ?? 0,
    })),
    reaction: numberOf(kept['reaction']),
    notes: textOf(kept['notes']) ?? '',
    pharmacy: parsePharmacyMetadata(kept),
    outlet: parseOutletMetadata('beauty', kept),
    picks: Object.fromEntries(Object.entries(recordOf(kept['picks'])).map(([id, stage]) => [id, numberOf(stage)])),
    photo: oneOf(kept['photo'], ['clinic', 'place']),
    isFarAnswered: kept['isFarAnswered'] === true,
  };
}

/** A beauty centre's record has room for a warehouse's answers too. */
export const keepDraft = ({ pharmacy, outlet, ...draft }: VisitDraft): boolean =>
  stored.set(draft.visitKey, {
    ...draft,
    ...buildPharmacyMetadata('pharmacy', draft.products, pharmacy),
    ...buildOutletMetadata('beauty', draft.products, outlet),
  });

export const dropDraft = (visitKey: string): void => stored.remove(visitKey);

/** For a visit that has ended: what was filled in here while it was ended on another phone. */
export function leftOverDraft(visitKey: string): VisitDraft | null {
  const draft = readDraft(visitKey);
  return draft.notes.trim() || draft.products.length > 0 ? draft : null;
}

/** Words for the notes. The page that they were spoken into may be gone, or open anew. */
export const dictated = createEmitter<[visitKey: string, text: string]>();

/** False once the visit has ended: then there is no form that could take them. */
export function addDictation(visitKey: string, text: string): boolean {
  if (!stored.get(visitKey)) return false;
  const draft = readDraft(visitKey);
  keepDraft({ ...draft, notes: withDictation(draft.notes, text) });
  dictated.emit(visitKey, text);
  return true;
}
