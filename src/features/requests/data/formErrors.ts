import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { InvalidField } from '@/core/sync/pull/readState';

/** What a form says is wrong: above the fields, and beside each. */
export interface ErrorsView {
  readonly banner: string | null;
  readonly byField: Readonly<Record<string, string | undefined>>;
}

/** For the lists of what is wrong with a draft: one entry, or none. */
export const when = (field: string, code: string, isWrong: boolean): InvalidField[] =>
  isWrong ? [{ field, code }] : [];
export const required = (field: string, isMissing: boolean): InvalidField[] => when(field, 'required', isMissing);

/** Which codes a form can show beside which of its fields. */
export type FieldCodes = Readonly<Record<string, readonly string[] | undefined>>;

const isShown = (codes: FieldCodes, { field, code }: InvalidField): boolean =>
  Object.hasOwn(codes, field) && (codes[field] ?? []).includes(code);

/**
 * The first text of each field. `refused` is the banner when something is wrong that no field can show; it counts also
 * when the field has a text already.
 */
export function fieldErrorsVM(
  ctx: ViewContext,
  errors: readonly InvalidField[],
  codes: FieldCodes,
  textOf: (error: InvalidField) => string | null,
  refused: TextKey,
): ErrorsView {
  const byField: Record<string, string> = {};
  const shown = errors.filter((error) => isShown(codes, error));
  for (const error of shown) {
    const text = Object.hasOwn(byField, error.field) ? null : textOf(error);
    if (text) byField[error.field] = text;
  }
  const count = Object.keys(byField).length;
  const counted = count > 0 ? tx(ctx, 'services.cant_send_yet_check_fields', { count }) : null;
  return { banner: shown.length < errors.length ? tx(ctx, refused) : counted, byField };
}
