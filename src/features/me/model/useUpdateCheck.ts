import { useState } from 'react';

import { checkAppUpdate } from '@/core/updates/checkAppUpdate';

/** Looks for a newer app when the employee asks. `notice` is the key of the text about how it went. */
export function useUpdateCheck(inert: boolean): { readonly notice: string | null; check(): void } {
  const [notice, setNotice] = useState<string | null>(null);
  async function check(): Promise<void> {
    setNotice('me.update_checking');
    setNotice(`me.update_${await checkAppUpdate(() => setNotice('me.update_next_start'))}`);
  }
  return { notice, check: () => void (inert || notice === 'me.update_checking' || check()) };
}
