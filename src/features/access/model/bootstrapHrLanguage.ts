import type { Language } from '@/core/lang/i18n';
import { isLang } from '@/core/lang/languageChoice';
import { readCachedBootstrap } from '@/core/storage/storedBootstrap';
import { recordOf } from '@/core/sync/record';

/** The language on the employee's HR card, once the phone has it. */
export function bootstrapHrLanguage(): Language | null {
  try {
    const { preferred_language: language } = recordOf(recordOf(readCachedBootstrap().body)['employee']);
    return isLang(language) ? language : null;
  } catch {
    return null;
  }
}
