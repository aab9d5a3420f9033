import { cryptoUuid } from '@/core/storage/randomValues';

/**
 * The client UUID of a change that the employee waits for. A form has one for its life: the same body goes under the
 * same key, so that sending again after a lost answer saves once.
 */
export function createSendKey(newKey: () => string = cryptoUuid) {
  const keys = new Map<string, string>();
  return {
    /** `body` without the key itself. */
    keyFor(body: unknown): string {
      const text = JSON.stringify(body);
      const key = keys.get(text) ?? newKey();
      keys.set(text, key);
      return key;
    },
    /** The server has it: the same body is a new change from now on. */
    done: (): void => keys.clear(),
  };
}
