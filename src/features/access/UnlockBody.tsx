import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import type { UnlockMachine, UnlockMachineState } from '@/core/lock/unlockMachine';
import { useUnlockState } from '@/core/lock/useUnlockState';
import { HelpLink } from '@/ui/button/HelpLink';
import { LinkButton } from '@/ui/button/LinkButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { Field } from '@/ui/form/Field';
import { NoteLine } from '@/ui/status/NoteLine';
import { StatusBanner } from '@/ui/status/StatusBanner';

import { unlockBodyModel, type UnlockPurpose } from './model/unlockBodyModel';

interface Props {
  machine: UnlockMachine;
  /** Lets the machine ask for the finger or face by itself when the lock comes into view. */
  foreground: boolean;
  purpose: UnlockPurpose;
  onForgot?: () => void;
}

const HELP = {
  app: 'login.forgot_your_password_contact_hr',
  sensitive: 'payroll.forgot_your_password_contact_hr',
} as const;

/** The ways to open a lock: finger or face, password, and the phone's passcode when there is no network. */
export function UnlockBody({ machine, foreground, purpose, onForgot }: Props) {
  const t = useT();
  const state = useUnlockState(machine);
  useEffect(() => void machine.appear({ foreground }), [machine, foreground]);

  // until the phone has said what it offers, a password field would only flash up
  if (!state.capability) return <View style={styles.pending} />;
  const { cta, bannerKey, usePasswordLink, password } = unlockBodyModel(state, purpose);
  const backKey = password?.backKey;
  return (
    <View style={styles.body}>
      {bannerKey && <StatusBanner variant="attention" text={t(bannerKey)} />}
      {cta && (
        <PulseCta
          size="big"
          icon={cta.glyph}
          label={t(cta.labelKey)}
          onPress={() => void machine.prompt()}
          busy={state.busy}
        />
      )}
      {password && (
        <PasswordPanel
          key={`${state.status === 'ok'} ${foreground}`} // nothing typed outlives the unlock, or the screen's time in view
          machine={machine}
          state={state}
          isOffline={password.mode === 'offline'}
          isChosen={Boolean(backKey)}
        />
      )}
      <View style={styles.links}>
        {usePasswordLink && <LinkButton label={t('common.use_password_instead')} onPress={machine.usePassword} />}
        {backKey && <LinkButton label={t(backKey)} onPress={machine.useBiometric} />}
      </View>
      {onForgot && <HelpLink label={t(HELP[purpose])} onPress={onForgot} />}
    </View>
  );
}

interface PanelProps {
  machine: UnlockMachine;
  state: UnlockMachineState;
  isOffline: boolean;
  /** The user came here from the finger or face, to type. */
  isChosen: boolean;
}

/** Keeps what was typed while the network is away. */
function PasswordPanel({ machine, state: { busy, passwordError }, isOffline, isChosen }: PanelProps) {
  const t = useT();
  const [typed, setTyped] = useState('');
  const submit = () => void machine.submitPassword(typed);
  if (isOffline) {
    return (
      <View>
        <NoteLine center text={t('login.tarvo_password_needs_internet')} />
        <LinkButton label={t('login.use_phone_passcode')} onPress={machine.usePasscode} disabled={busy} />
      </View>
    );
  }
  return (
    <>
      <Field
        secure
        autoFocus={isChosen}
        label={t('login.password')}
        value={typed}
        onChangeText={setTyped}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="current-password"
        textContentType="password"
        returnKeyType="go"
        submitBehavior="submit"
        onSubmitEditing={submit}
        editable={!busy}
        error={passwordError && t(passwordError)}
      />
      <PulseCta size="big" label={t('login.unlock')} onPress={submit} disabled={typed === ''} busy={busy} />
    </>
  );
}

const styles = StyleSheet.create({
  pending: { minHeight: 120 },
  body: { gap: 14 },
  links: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 20 },
});
