import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, type TextInput, View } from 'react-native';

import { firstName } from '@/core/session/cardUser';
import type { LoginOutcome } from '@/core/session/loginOutcome';
import { useAuthStore } from '@/core/session/sessionStore';
import { HelpLink } from '@/ui/pulse/HelpLink';
import { LinkButton } from '@/ui/pulse/LinkButton';
import { PulseCta } from '@/ui/pulse/PulseCta';
import { OfflineClaim } from '@/ui/sync/OfflineClaim';

import { HrContactSheet } from '../HrContactSheet';
import { keepLanguagePicked } from '../model/languagePicked';
import { nameArgs } from '../model/nameArgs';
import { signedOutFrame } from '../model/signedOutFrame';
import { useEnterApp } from '../model/useEnterApp';
import { type LoginMode, useLoginForm } from '../model/useLoginForm';
import { usePickSaved } from '../model/usePickSaved';
import { useSavedAccounts } from '../model/useSavedAccounts';
import { useSignedOutNotice } from '../model/useSignedOutNotice';
import { AccessPage } from '../parts/AccessPage';
import { LoginFields } from '../parts/LoginFields';
import { SavedAccounts } from '../parts/SavedAccounts';
import { SignedOutFrameView } from '../parts/SignedOutFrameView';
import { SwitchSheet } from '../parts/SwitchSheet';
import { Trouble } from '../parts/Trouble';
import { WelcomeCard } from '../parts/WelcomeCard';

const WORDS: Readonly<Record<LoginMode, readonly [title: string, subtitle: string]>> = {
  plain: ['login.welcome', 'login.welcome_body'],
  switch: ['login.another_account', 'login.another_account_body'],
  migrate: ['login.sign_in_once_more', 'login.sign_in_once_more_body'],
};

export function LoginScreen({ mode }: { mode: LoginMode }) {
  const { t } = useTranslation();
  const router = useRouter();
  const enterApp = useEnterApp();
  const { form, state } = useLoginForm(mode);
  const password = useRef<TextInput>(null);
  const saved = useSavedAccounts();
  const { picking, pickSaved } = usePickSaved(form, password);
  const [helpOpen, setHelpOpen] = useState(false);
  const { notice, dismissNotice } = useSignedOutNotice(state.signedOut);

  async function follow(attempt: Promise<LoginOutcome | null>): Promise<void> {
    const outcome = await attempt;
    if (outcome?.ok) {
      keepLanguagePicked(false);
      enterApp();
    } else if (outcome?.reason === 'must_change') {
      router.push('/(auth)/change-password?mode=migrate');
    }
  }
  function pickLanguage(): void {
    form.languagePicked();
    keepLanguagePicked(true);
  }

  if (notice) {
    return (
      <SignedOutFrameView frame={signedOutFrame(notice)} onLanguagePicked={pickLanguage} onSignIn={dismissNotice} />
    );
  }

  const submit = () => void follow(form.submit());
  const [title, subtitle] = WORDS[mode];
  return (
    <AccessPage airy onLanguagePicked={pickLanguage} foot={mode === 'switch' && <BackToAccount />}>
      <OfflineClaim />
      <View style={styles.form}>
        <WelcomeCard title={t(title)} subtitle={t(subtitle)} />
        <LoginFields form={form} state={state} password={password} onSubmit={submit} />
        <Trouble
          isOnline={state.online}
          reasonKey={state.disabledReason}
          retryAfterS={state.retryAfterS}
          errorKey={state.error === 'try_again' ? 'login.couldnt_sign_in_try_again' : null}
        />
        <PulseCta
          size="big"
          label={t('login.sign_in')}
          onPress={submit}
          busy={state.busy}
          disabled={!state.canSubmit && !state.busy}
        />
        <HelpLink label={t('login.forgot_your_password_contact_hr')} onPress={() => setHelpOpen(true)} />
        {mode !== 'migrate' && (
          <SavedAccounts accounts={saved} picking={picking} onPick={(account) => void follow(pickSaved(account))} />
        )}
      </View>
      <SwitchSheet
        question={state.switchConfirm}
        onGoOn={() => void follow(form.confirmSwitch())}
        onCancel={form.cancelSwitch}
      />
      <HrContactSheet visible={helpOpen} onClose={() => setHelpOpen(false)} />
    </AccessPage>
  );
}

function BackToAccount() {
  const { t } = useTranslation();
  const router = useRouter();
  const name = useAuthStore(({ user }) => firstName(user?.full_name));
  return (
    <LinkButton
      label={name ? t('login.back_to_account', nameArgs(name)) : t('common.back')}
      tone="secondary"
      onPress={() => (router.canGoBack() ? router.back() : router.replace('/'))}
    />
  );
}

const styles = StyleSheet.create({ form: { gap: 16, paddingTop: 16 } });
