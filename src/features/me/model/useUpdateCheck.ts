import { useState } from 'react';

import type { TextKey } from '@/core/lang/i18n';
import { checkAppUpdate } from '@/core/updates/checkAppUpdate';

/** Looks for a newer app when the employee asks. `notice` is the key of the text about how it went. */
export function useUpdateCheck(inert: boolean): { readonly notice: TextKey | null; check(): void } {
  const [notice, setNotice] = useState<TextKey | null>(null);
  async function check(): Promise<void> {
    setNotice('me.update_checking');
    setNotice(`me.update_${await checkAppUpdate(() => setNotice('me.update_next_start'))}`);
  }
  return { notice, check: () => void (inert || notice === 'me.update_checking' || check()) };
}
