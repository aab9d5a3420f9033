import type { CrmVisit } from '../../workday/crmVisit';
import type { VisitTemplate } from '../data/templates';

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

export const editedFields = ({ products, reaction, notes }: EditForm) => ({
  products_discussed: linesOf(products),
  doctor_reaction: reaction,
  notes: notes.trim() || null,
});

/** It adds, and replaces nothing that was written. */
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
