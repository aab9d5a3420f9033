import type { TextKey } from '@/core/lang/i18n';
import type { InvalidField } from '@/core/sync/pull/readState';

export interface FormError {
  readonly key: TextKey;
  readonly params?: Readonly<Record<string, number>>;
}

export type FormErrors<Field extends string> = Partial<Record<Field, FormError>>;

export const TITLE_MAX = 150;

export function titleError(title: string): FormErrors<'title'> {
  const { length } = title.trim();
  if (length === 0) return { title: { key: 'events.error_title_required' } };
  return length > TITLE_MAX ? { title: { key: 'events.error_title_too_long' } } : {};
}

export const refusedTitle = (code: string): FormError => ({
  key: code === 'too_long' ? 'events.error_title_too_long' : 'events.error_title_required',
});

/** The first error of each field. */
export function atFields<Field extends string>(
  fields: readonly InvalidField[],
  place: (field: InvalidField) => readonly [Field, FormError] | null,
): FormErrors<Field> {
  const errors: FormErrors<Field> = {};
  for (const field of fields) {
    const placed = place(field);
    if (placed) errors[placed[0]] ??= placed[1];
  }
  return errors;
}
