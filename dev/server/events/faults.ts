/*
 * Checks the titles and photos of events and activities alike, giving a list of field faults that
 * is empty when they pass.
 */
import type { State } from '../area';
import { filesOf } from '../core/files';
import { fault, type FieldError } from '../http/refuse';
import type { Person } from '../people';

/**
 * Blank text counts as missing, while the limit counts untrimmed characters.
 */
export const titleFaults = (title: unknown): FieldError[] =>
  typeof title === 'string' && title.trim()
    ? fault(title.length > 150, 'title', 'too_long')
    : fault(true, 'title', 'required');

/** Each is one that the record has already, or a finished upload of the caller's. */
export function photoFaults(
  state: State,
  caller: Person,
  ids: readonly string[],
  known: readonly string[] = [],
): FieldError[] {
  const isOwn = (id: string) => {
    const file = filesOf(state).get(id);
    return file?.complete && file.owner === caller.id && file.purpose === 'activity_photo';
  };
  // Photos already on the record pass whoever uploaded them, so a colleague can edit an event that
  // has them.
  return [
    ...fault(ids.length > 5, 'photo_file_ids', 'too_many'),
    ...fault(!ids.every((id) => known.includes(id) || isOwn(id)), 'photo_file_ids', 'invalid'),
  ];
}
