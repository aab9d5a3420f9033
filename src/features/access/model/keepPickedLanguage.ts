import type { Language } from '@/core/lang/i18n';
import { useAuthStore } from '@/core/session/sessionStore';
import { REQUIRED_FIRST_RUN } from '@/core/session/setup/setupSteps';
import { writePrefs } from '@/core/sync/preferences/preferences';
import { prefsPorts } from '@/core/sync/preferences/prefsPorts';

/** For somebody who is signed in and stands before the app: the server's word would undo the choice at the next start. */
export function keepPickedLanguage(language: Language): void {
  const { isAuthenticated, firstRunVersion, setLanguagePick } = useAuthStore.getState();
  if (!isAuthenticated) return;
  if (firstRunVersion < REQUIRED_FIRST_RUN) setLanguagePick(language); // the set-up begins with it, and tells HR
  else void writePrefs({ language }, prefsPorts).catch(() => undefined);
}
