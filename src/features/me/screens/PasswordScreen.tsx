import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { use, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { sendBegins } from '@/core/feature/sendsUnderway';
import { useT } from '@/core/lang/useT';
import { changePassword } from '@/core/session/auth';
import { createChangePasswordForm } from '@/core/session/password/changePasswordForm';
import { cryptoUuid } from '@/core/storage/randomValues';
import { useSyncStore } from '@/core/sync/syncStore';
import { HrContactSheet } from '@/features/access/HrContactSheet';
import { PasswordFields } from '@/features/access/PasswordFields';
import { usePasswordState } from '@/features/access/usePasswordState';
import { HelpLink } from '@/ui/button/HelpLink';
import { PulseCta } from '@/ui/button/PulseCta';
import { StillWhileSending } from '@/ui/form/StillWhileSending';
import { StateCard } from '@/ui/status/StateCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { SettingsPage } from '../parts/SettingsPage';
import { useMeNav } from '../useMeNav';

const makeForm = () =>
  createChangePasswordForm({
    mode: 'voluntary',
    isOnline: () => useSyncStore.getState().isOnline,
    newClientUuid: cryptoUuid,
    submit: changePassword,
  });

/** A new password, because the employee wants one. */
export function PasswordScreen() {
  const t = useT();
  const { back, inert } = useMeNav();
  const [form] = useState(makeForm);
  const { state, isOnline, errorKey } = usePasswordState(form);
  const [helpOpen, setHelpOpen] = useState(false);
  const screen = use(NavigationContext);
  /** Who has left would not hear which password counts. */
  async function save(): Promise<void> {
    const isOver = sendBegins(screen);
    await form.save().finally(isOver);
  }
  return (
    <SettingsPage
      dock={false}
      title={t('me.change_password')}
      over={<HrContactSheet visible={helpOpen} onClose={() => setHelpOpen(false)} />}
    >
      {state.done ? (
        <StateCard icon="check" tone="green" title={t('me.password_changed')} body={t('me.password_changed_body')}>
          <PulseCta label={t('me.done')} onPress={back} />
        </StateCard>
      ) : (
        <StillWhileSending>
          <Text variant="para" style={styles.intro}>
            {t('me.new_password_intro')}
          </Text>
          <PasswordFields
            form={form}
            state={state}
            isOnline={isOnline}
            currentLabel={t('me.current_password')}
            differsLabel={t('me.password_differs')}
            saveLabel={t('me.save_password')}
            errorKey={errorKey}
            onSave={() => void (inert || save())}
          />
          <View style={styles.help}>
            <HelpLink label={t('login.forgot_your_password_contact_hr')} onPress={() => setHelpOpen(true)} />
          </View>
        </StillWhileSending>
      )}
    </SettingsPage>
  );
}

const styles = StyleSheet.create({
  intro: { marginHorizontal: 4, marginBottom: 16, color: tokens.textColors.secondary },
  help: { marginTop: 16 },
});
