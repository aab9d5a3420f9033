/*
 * Turns people into the short form that answers carry, and loose request values into text, lists
 * or a refusal.
 */
import { trimmedOf } from '../../../src/core/feature/parse';
import type { State } from '../area';
import type { FieldError } from '../http/refuse';
import { refuseFields } from '../http/refuse';
import { type Person, personOf } from '../people';

/** A person as tasks, rules and the structure name one. */
export const personView = ({ id, name, team }: Person) => ({ id, name, team: team?.ar ?? null });
export const personViewOf = (state: State, id: string) => personView(personOf(state, id));

export const trimmed = (value: unknown): string => trimmedOf(value) ?? '';
/**
 * Values become text before duplicates go, so [5, '5'] gives ['5']; anything but an array gives an
 * empty list.
 */
export const textsOf = (value: unknown): string[] => (Array.isArray(value) ? [...new Set(value.map(String))] : []);

/**
 * Does not return when `holds` is falsy, so callers may rely on the narrowed type afterwards.
 */
export function demand(holds: unknown, field: FieldError['field'], code: string): asserts holds {
  if (!holds) refuseFields([{ field, code }]);
}
