import { listOf, recordOf, textOf } from './parse';
import { storedJson } from './storedJson';

/** Far more than anybody leaves half done. Of those that nobody has come back to, the oldest go. */
const MOST = 10;

/**
 * What is typed about one thing, until that has it or the employee drops it. Each thing has a draft of its own: the next
 * form that opens takes nothing away.
 */
export function drafts<Draft extends object>(name: string, read: (stored: unknown) => Draft | null) {
  const stored = storedJson(name, (list) =>
    listOf(list, (entry) => {
      const { about, draft } = recordOf(entry);
      const [id, known] = [textOf(about), read(draft)];
      return id && known ? { about: id, draft: known } : null;
    }),
  );
  const others = (id: string) => (stored.get() ?? []).filter(({ about }) => about !== id);
  return {
    get: (id: string): Draft | null => stored.get()?.find(({ about }) => about === id)?.draft ?? null,
    /** Answers whether it was stored. */
    set: (id: string, draft: Draft): boolean => stored.set([...others(id), { about: id, draft }].slice(-MOST)),
    remove: (id: string): void => void stored.set(others(id)),
  };
}
