import { isRecord, type JsonRecord } from '@/core/feature/parse';

import type { CallFields, CrmVisit } from '../../workday/crmVisit';
import type { VisitTemplate } from '../data/templates';
import { type CallForm, type CallKind, withDictation } from './callForm';
import { endFields } from './endOfVisit';

export interface EditForm {
  /** One product a line. */
  readonly products: string;
  readonly reaction: number | null;
  readonly notes: string;
  readonly hasTemplate: boolean;
}

const linesOf = (text: string): string[] => text.split('\n').flatMap((line) => line.trim() || []);

export const editFormOf = (visit: CrmVisit): EditForm => ({
  products: visit.products_discussed.join('\n'),
  reaction: visit.doctor_reaction,
  notes: visit.notes ?? '',
  hasTemplate: false,
});

/** In the answers of each kind, the list of products. A doctor's visit has no such record. */
const LISTS = { pharmacy: 'stock', beauty: 'used', warehouse: 'stock' } as const;

export const callKindIn = (metadata: JsonRecord): CallKind =>
  (Object.keys(LISTS) as (keyof typeof LISTS)[]).find((kind) => isRecord(metadata[kind])) ?? 'doctor';

/** The manager and the team's reports read the products from the answers. */
function answersWith(products: readonly string[], metadata: JsonRecord): JsonRecord | undefined {
  const kind = callKindIn(metadata);
  if (kind === 'doctor') return undefined;
  const [answers, list] = [metadata[kind] as JsonRecord, LISTS[kind]];
  const isNone = answers[`${list}_none`] === true && products.length === 0;
  return { [kind]: { ...answers, [list]: products, [`${list}_none`]: isNone } };
}

export function editedFields({ products, reaction, notes }: EditForm, metadata: JsonRecord): Partial<CallFields> {
  const names = linesOf(products);
  return {
    products_discussed: names,
    doctor_reaction: reaction,
    notes: notes.trim() || null,
    metadata: answersWith(names, metadata),
  };
}

/** Two forms of one visit: the one that has ended it, and the one that was filled in on another phone. */
export function withTyped(visit: CrmVisit, typed: CallForm): CrmVisit {
  const { samples_given, doctor_reaction, metadata } = endFields(callKindIn(visit.metadata), typed, null);
  return {
    ...visit,
    products_discussed: [...new Set([...visit.products_discussed, ...typed.products])],
    samples_given: { ...visit.samples_given, ...samples_given },
    doctor_reaction: doctor_reaction ?? visit.doctor_reaction,
    notes: visit.notes?.includes(typed.notes.trim()) ? visit.notes : withDictation(visit.notes ?? '', typed.notes),
    metadata: { ...visit.metadata, ...metadata },
  };
}

/** Adds the template to a visit, and replaces nothing that was written. */
export function applyTemplate(
  form: EditForm,
  template: Pick<VisitTemplate, 'suggested_products' | 'note_skeleton'>,
): EditForm {
  const existing = linesOf(form.products);
  const known = new Set(existing.map((name) => name.toLowerCase()));
  const additions = template.suggested_products.filter((name) => !known.has(name.trim().toLowerCase()));
  return {
    ...form,
    products: additions.length > 0 ? [...existing, ...additions].join('\n') : form.products,
    notes: form.notes.trim() ? form.notes : (template.note_skeleton ?? form.notes),
    hasTemplate: true,
  };
}
