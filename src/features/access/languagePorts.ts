import { setAppLanguage } from '@/core/lang/language';
import type { LanguagePorts } from '@/core/lang/languageChoice';
import { useAuthStore } from '@/core/session/sessionStore';
import { saveSetupStep } from '@/core/session/setup/setupProgress';
import type { SetupStep } from '@/core/session/setup/setupSteps';
import { prefsPorts } from '@/core/sync/preferences/prefsPorts';
import type { JsonRecord } from '@/core/sync/record';

interface Options {
  /** Where the first set-up goes on if the choice restarts the app. */
  setupNext?: SetupStep;
  /** What the set-up is to remember. */
  choices?: JsonRecord;
}

/** For choosing the app's language. */
export function languagePorts({ setupNext, choices }: Options = {}): LanguagePorts {
  if (!setupNext) return { ...prefsPorts, setAppLanguage };
  return {
    ...prefsPorts,
    setAppLanguage,
    beforeApply() {
      saveSetupStep(setupNext, choices);
      useAuthStore.getState().setLanguagePick(null);
    },
  };
}
