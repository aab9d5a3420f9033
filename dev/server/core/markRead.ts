import type { Mutation } from '../area';
import { refuseFields } from '../http/refuse';

const MOST_IDS = 200;

/** The change type that marks items of a collection as read; ids that are gone do no harm. */
export function markRead(collection: string): Mutation {
  return ({ payload }, caller, { collections, now }) => {
    const { ids } = payload;
    if (!Array.isArray(ids) || ids.length === 0 || ids.length > MOST_IDS)
      return refuseFields([{ field: 'ids', code: 'invalid' }]);
    const read_at = new Date(now()).toISOString();
    for (const id of ids.map(String)) {
      const item = collections.get(collection, caller.id, id);
      if (!item || item.data['read_at']) continue;
      // reading changes nothing that an edit could be in conflict with
      collections.put(collection, caller.id, id, { ...item.data, read_at }, { version: item.version });
    }
    return { id: caller.id, version: 0, status: null, data: { ids, read_at } };
  };
}
