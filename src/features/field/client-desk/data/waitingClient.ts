/*
 * Turns raw records of clients that await a decision into typed objects. A record without its two
 * ids is refused with null, while the other fields are read one by one and may be missing. The
 * exported types are derived from what the parsers return, so a field added to a parser appears in
 * its type too.
 */
import { flagOf, type JsonRecord, membersOf, numberOf, recordsOf, textOf } from '@/core/feature/parse';

import { parsePhotos, parseRepAt, pointIn } from './evidence';

/**
 * A twin without an id gives null, since it could not be linked to; a missing name becomes ''.
 */
function similarOf(item: JsonRecord) {
  const { id, name, ...rest } = membersOf(item, textOf, ['id', 'name', 'reason', 'level']);
  return id
    ? { id, name: name ?? '', ...rest, distance_m: numberOf(item['distance_m']), on_list: item['on_list'] === true }
    : null;
}
export type SimilarClient = NonNullable<ReturnType<typeof similarOf>>;

export function parseWaitingClient(client: JsonRecord) {
  // The id may come as text or as a number. It is compared with null, so the number 0 would still
  // count as an id.
  const assignment = textOf(client['assignment_id']) ?? numberOf(client['assignment_id']);
  const id = textOf(client['client_id']);
  if (assignment === null || !id) return null;
  return {
    assignment_id: assignment,
    client_id: id,
    ...membersOf(client, textOf, [
      'name',
      'arabic_name',
      'kind',
      'speciality',
      'area',
      'phone',
      'requester',
      'created_at',
    ]),
    ...membersOf(client, flagOf, ['offline', 'locked']),
    pin: pointIn(client),
    accuracy_m: numberOf(client['accuracy_m']),
    rep_at: parseRepAt(client['rep_at']),
    photos: parsePhotos(client['photos']),
    similar: recordsOf(client['similar'], similarOf),
  };
}
/** A client that a representative wants on their list. */
export type WaitingClient = NonNullable<ReturnType<typeof parseWaitingClient>>;
