import { numberOf } from '@/core/feature/parse';
import { toLatinDigits } from '@/core/format/bidi';

import type { FieldSpec } from '../desk/catalog';
import { codePoints } from '../desk/requestTexts';

export type FormValues = Readonly<Record<string, unknown>>;

export interface FieldCheck {
  readonly key: string;
  readonly error: 'required' | 'too_short' | 'not_a_number' | 'not_integer' | 'below_min' | 'above_max';
  readonly min?: number;
  readonly max?: number;
}

/** 0 and false are answers too. */
export function present(value: unknown): boolean {
  if (typeof value === 'string') return value.trim() !== '';
  if (typeof value === 'object' && value !== null) return Object.keys(value).length > 0;
  return value !== null && value !== undefined;
}

/** As it stands in a field. */
export const typedText = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' || typeof value === 'boolean' ? String(value) : '';

export function isRequired(
  { required, required_if: conditions, required_unless: others }: FieldSpec,
  values: FormValues,
): boolean {
  if (present(conditions))
    return Object.entries(conditions).every(([key, wanted]) => typedText(values[key]) === typedText(wanted));
  return others.length > 0 ? !others.some((key) => present(values[key])) : required;
}

/** As the server's database counts: only blanks are trimmed. */
export const sqlLength = (value: string): number => codePoints(value.replace(/^ +| +$/g, ''));

/** `Number` alone would also read "1e3" and "0x10". */
function decimalOf(value: unknown): number | null {
  if (typeof value === 'number') return numberOf(value);
  return /^-?(\d+\.?\d*|\.\d+)$/.test(typedText(value).trim()) ? Number(value) : null;
}

export const isNumeric = ({ type }: FieldSpec): boolean => type === 'number' || type === 'integer';

function fieldProblem(spec: FieldSpec, value: unknown): Omit<FieldCheck, 'key'> | null {
  const { type, min_length: least, min, max } = spec;
  if (type === 'text' && least && typeof value === 'string' && sqlLength(value) < least)
    return { error: 'too_short', min: least };
  if (!isNumeric(spec)) return null;
  const number = decimalOf(value);
  if (number === null) return { error: 'not_a_number' };
  // "1,000" has become "1.000" while it was typed, and is not 1
  if (type === 'integer' && typedText(value).includes('.')) return { error: 'not_integer' };
  if (min !== null && number < min) return { error: 'below_min', min };
  return max !== null && number > max ? { error: 'above_max', max } : null;
}

export const checkFields = (
  specs: readonly FieldSpec[],
  values: FormValues,
  counts: Readonly<Record<string, number>> = {},
): FieldCheck[] =>
  specs.flatMap((spec): FieldCheck[] => {
    const { key } = spec;
    if (spec.type === 'attachment') {
      const min = isRequired(spec, values) ? Math.max(1, spec.min ?? 1) : 0;
      return (counts[key] ?? 0) < min ? [{ key, error: 'required', min }] : [];
    }
    if (!present(values[key])) return isRequired(spec, values) ? [{ key, error: 'required' }] : [];
    const problem = fieldProblem(spec, values[key]);
    return problem ? [{ key, ...problem }] : [];
  });

export const inputFields = (specs: readonly FieldSpec[]) => specs.filter(({ type }) => type !== 'attachment');
export const attachmentFields = (specs: readonly FieldSpec[]) => specs.filter(({ type }) => type === 'attachment');

/** The answers as they are sent. */
export function cleanValues(specs: readonly FieldSpec[], values: FormValues): FormValues {
  const clean = (spec: FieldSpec, value: unknown) =>
    (isNumeric(spec) ? decimalOf(value) : null) ?? (typeof value === 'string' ? value.trim() : value);
  return Object.fromEntries(
    inputFields(specs).flatMap((spec) =>
      present(values[spec.key]) ? [[spec.key, clean(spec, values[spec.key])]] : [],
    ),
  );
}

/** A lone comma is the point. */
export function numericInput(typed: string): string {
  const pointed = /^[^,.٫]*,[^,.٫]*$/.test(typed) ? typed.replace(',', '.') : typed;
  return toLatinDigits(pointed)
    .replace(/٫/g, '.')
    .replace(/[^\d.]/g, '');
}

export function orientationOf(values: FormValues): 'square' | 'portrait' | 'landscape' | null {
  const [width, height] = [decimalOf(values['width_cm']) ?? 0, decimalOf(values['height_cm']) ?? 0];
  if (width <= 0 || height <= 0) return null;
  if (width === height) return 'square';
  return height > width ? 'portrait' : 'landscape';
}
