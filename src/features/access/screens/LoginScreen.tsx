import { useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';

import type { TextKey } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import { firstName } from '@/core/session/cardUser';
import { useAuthStore } from '@/core/session/sessionStore';
import type { LoginOutcome } from '@/core/session/sign-in/loginOutcome';
import { HelpLink } from '@/ui/button/HelpLink';
import { LinkButton } from '@/ui/button/LinkButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { OfflineClaim } from '@/ui/status/OfflineClaim';

import { HrContactSheet } from '../HrContactSheet';
import { keepLanguagePicked } from '../model/languagePicked';
import { nameArgs } from '../model/nameArgs';
import { signedOutFrame } from '../model/signedOutFrame';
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

const WORDS: Readonly<Record<LoginMode, readonly [title: TextKey, subtitle: TextKey]>> = {
  plain: ['login.welcome', 'login.welcome_body'],
  switch: ['login.another_account', 'login.another_account_body'],
  migrate: ['login.sign_in_once_more', 'login.sign_in_once_more_body'],
};

interface Props {
  mode: LoginMode;
  onSignedIn: () => void;
  /** The temporary password has to be changed before the session of an older version can be replaced. */
  onMustChange: () => void;
  onBack: () => void;
}

export function LoginScreen({ mode, onSignedIn, onMustChange, onBack }: Props) {
  const t = useT();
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
      onSignedIn();
    } else if (outcome?.reason === 'must_change') {
      onMustChange();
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
  const isSigningIn = state.busy || state.outcome?.ok === true; // until the app takes over
  const [title, subtitle] = WORDS[mode];
  return (
    <AccessPage airy onLanguagePicked={pickLanguage} foot={mode === 'switch' && <BackToAccount onPress={onBack} />}>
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
          busy={isSigningIn}
          disabled={!state.canSubmit && !isSigningIn}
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

function BackToAccount({ onPress }: { onPress: () => void }) {
  const t = useT();
  const name = useAuthStore(({ user }) => firstName(user?.full_name));
  return (
    <LinkButton
      label={name ? t('login.back_to_account', nameArgs(name)) : t('common.back')}
      tone="secondary"
      onPress={onPress}
    />
  );
}

const styles = StyleSheet.create({ form: { gap: 16, paddingTop: 16 } });
