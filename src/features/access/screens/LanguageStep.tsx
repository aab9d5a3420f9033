import { useState } from 'react';
import { View } from 'react-native';

import type { Language } from '@/core/lang/i18n';
import { applyLanguageChoice, isLang, languageRows, preselectLanguage } from '@/core/lang/languageChoice';
import { useLanguage, useT } from '@/core/lang/useT';
import { useAuthStore } from '@/core/session/sessionStore';
import { setupChoices } from '@/core/session/setup/setupProgress';
import { NoteLine } from '@/ui/status/NoteLine';

import { languagePorts } from '../languagePorts';
import { bootstrapHrLanguage } from '../model/bootstrapHrLanguage';
import { useDevSession } from '../model/devSession';
import { goNext } from '../model/setupMoves';
import { SetupRow } from '../parts/SetupRow';
import { SetupScaffold } from '../parts/SetupScaffold';
import { useBusy } from '../parts/useBusy';
import { useSetupNav } from '../parts/useSetupNav';

/** What was chosen here before is on its way to the HR card, and the stored bootstrap may not have it yet. */
function knownHrLanguage(): Language | null {
  const { language } = setupChoices();
  return isLang(language) ? language : bootstrapHrLanguage();
}

export function LanguageStep() {
  const t = useT();
  const language = useLanguage();
  const dev = useDevSession();
  const { ports, back } = useSetupNav('language');
  const hrNow = () => (dev ? (dev.hrLanguage ?? null) : knownHrLanguage());
  const [hr] = useState(hrNow);
  const [choice, setChoice] = useState<Language>(() =>
    preselectLanguage({
      activePick: dev ? null : useAuthStore.getState().languagePick,
      bootstrapHr: hr,
      loginHr: null,
      current: isLang(language) ? language : 'ar',
    }),
  );
  const { busy, run } = useBusy();

  async function apply() {
    // refused, it leaves everything as it was, and the button is there to press again
    await applyLanguageChoice(
      choice,
      hrNow(),
      languagePorts({ setupNext: 'notifications', choices: { language: choice } }),
    );
    goNext('language', ports);
  }

  return (
    <SetupScaffold
      step="language"
      title={t('login.which_language_do_you_prefer')}
      subtitle={hr ? t('login.we_picked_it_from_your_hr') : undefined}
      onBack={back}
      primary={{ label: t('login.continue'), onPress: () => void run(apply).catch(() => undefined), busy }}
    >
      <View accessibilityRole="radiogroup" style={{ gap: 12 }}>
        {languageRows(hr, t).map(({ lang, title, meta }) => (
          <SetupRow key={lang} title={title} detail={meta} selected={lang === choice} onPress={() => setChoice(lang)} />
        ))}
      </View>
      {hr && <NoteLine text={t('login.if_you_change_it_we_update')} />}
    </SetupScaffold>
  );
}
