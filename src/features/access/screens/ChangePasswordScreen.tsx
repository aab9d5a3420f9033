import { useLocalSearchParams, useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { HelpLink } from '@/ui/button/HelpLink';
import { LinkButton } from '@/ui/button/LinkButton';
import { OfflineClaim } from '@/ui/status/OfflineClaim';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { HrContactSheet } from '../HrContactSheet';
import { usePasswordForm } from '../model/usePasswordForm';
import { AccessPage } from '../parts/AccessPage';
import { PasswordFields } from '../PasswordFields';

export function ChangePasswordScreen() {
  const t = useT();
  const router = useRouter();
  const isMigration = useLocalSearchParams<{ mode?: string }>().mode === 'migrate';
  const { form, state, isOnline, errorKey } = usePasswordForm(isMigration);
  const [helpOpen, setHelpOpen] = useState(false);
  /** The sign-in that waited for the new password is over. */
  const [isOver, setIsOver] = useState(false);

  async function save(): Promise<void> {
    const result = await form.save();
    if (isMigration && result?.ok === false) setIsOver(result.reason === 'try_again' && !result.retryable);
  }
  const asksForCurrent = !state.currentPrefilled && !state.done;

  return (
    <AccessPage
      foot={
        isMigration ? (
          <LinkButton
            label={t('login.back_to_sign_in')}
            tone="secondary"
            onPress={() => router.replace('/(auth)/login?mode=migrate')}
          />
        ) : (
          asksForCurrent && (
            <HelpLink label={t('login.forgot_your_password_contact_hr')} onPress={() => setHelpOpen(true)} />
          )
        )
      }
    >
      <OfflineClaim />
      <View style={styles.heading}>
        <Text variant="display" accessibilityRole="header" style={styles.title}>
          {t('login.choose_new_password')}
        </Text>
        <Text variant="para" style={styles.subtitle}>
          {t('login.choose_new_password_body')}
        </Text>
      </View>
      <PasswordFields
        form={form}
        state={state}
        isOnline={isOnline}
        currentLabel={asksForCurrent ? t('login.temporary_password') : null}
        differsLabel={t('login.rule_differs')}
        saveLabel={t('login.save_password')}
        errorKey={isOver ? 'login.sign_in_again_to_change' : errorKey}
        onSave={() => void save()}
      />
      <HrContactSheet visible={helpOpen} onClose={() => setHelpOpen(false)} />
    </AccessPage>
  );
}

const styles = StyleSheet.create({
  heading: { gap: 6, paddingTop: 24, paddingBottom: 20, paddingHorizontal: 4 },
  title: { color: tokens.textColors.primary },
  subtitle: { color: tokens.textColors.secondary },
});
