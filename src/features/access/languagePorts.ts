import { setAppLanguage } from '@/core/lang/language';
import type { LanguagePorts } from '@/core/lang/languageChoice';
import { useAuthStore } from '@/core/session/sessionStore';
import { saveSetupStep } from '@/core/session/setupProgress';
import type { SetupStep } from '@/core/session/setupSteps';
import { prefsPorts } from '@/core/sync/prefsPorts';

/** For choosing the app's language; `setupNext` is where the first set-up goes on if that restarts the app. */
export function languagePorts({ setupNext }: { setupNext?: SetupStep } = {}): LanguagePorts {
  if (!setupNext) return { ...prefsPorts, setAppLanguage };
  return {
    ...prefsPorts,
    setAppLanguage,
    beforeApply() {
      saveSetupStep(setupNext);
      useAuthStore.getState().setLanguagePick(null);
    },
  };
}
