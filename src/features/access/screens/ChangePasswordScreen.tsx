import { useLocalSearchParams, useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, type TextInput, View } from 'react-native';

import { MIN_PASSWORD_LENGTH, passwordRuleRow } from '@/core/session/passwordRules';
import { Field } from '@/ui/pulse/Field';
import { HelpLink } from '@/ui/pulse/HelpLink';
import { LinkButton } from '@/ui/pulse/LinkButton';
import { PulseCta } from '@/ui/pulse/PulseCta';
import { OfflineClaim } from '@/ui/sync/OfflineClaim';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { HrContactSheet } from '../HrContactSheet';
import { usePasswordForm } from '../model/usePasswordForm';
import { AccessPage } from '../parts/AccessPage';
import { Trouble } from '../parts/Trouble';
import { RuleRow } from '../RuleRow';

export function ChangePasswordScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const isMigration = useLocalSearchParams<{ mode?: string }>().mode === 'migrate';
  const { form, state, isOnline } = usePasswordForm(isMigration);
  const { current, next, confirm, rules, serverRuleFailures, busy } = state;
  const [helpOpen, setHelpOpen] = useState(false);
  /** The sign-in that waited for the new password is over. */
  const [isOver, setIsOver] = useState(false);
  const nextField = useRef<TextInput>(null);
  const confirmField = useRef<TextInput>(null);

  async function save(): Promise<void> {
    const result = await form.save();
    if (isMigration && result?.ok === false) setIsOver(result.reason === 'try_again' && !result.retryable);
  }
  const asksForCurrent = !state.currentPrefilled && !state.done;
  const throttledKey = state.retryAfterS ? 'login.too_many_attempts_try_again_in' : null;
  const reasonKey = isOnline ? throttledKey : 'login.youre_offline_saving_needs_an';
  const rows = [
    { rule: 'longEnough', label: t('login.rule_long_enough', { min: MIN_PASSWORD_LENGTH }), typed: next !== '' },
    { rule: 'differsFromCurrent', label: t('login.rule_differs'), typed: next !== '' },
    { rule: 'confirmMatches', label: t('login.rule_confirmed'), typed: confirm !== '' },
  ] as const;
  const common = {
    secure: true,
    autoCapitalize: 'none',
    autoCorrect: false,
    editable: !busy,
    submitBehavior: 'submit',
  } as const;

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
      <View style={styles.form}>
        {asksForCurrent && (
          <Field
            {...common}
            label={t('login.temporary_password')}
            value={current}
            onChangeText={(text) => form.set('current', text)}
            autoComplete="current-password"
            returnKeyType="next"
            onSubmitEditing={() => nextField.current?.focus()}
            error={state.currentError && t(state.currentError)}
          />
        )}
        <Field
          {...common}
          ref={nextField}
          label={t('login.new_password')}
          value={next}
          onChangeText={(text) => form.set('next', text)}
          autoComplete="new-password"
          returnKeyType="next"
          onSubmitEditing={() => confirmField.current?.focus()}
          error={state.nextError && t(state.nextError)}
        />
        <Field
          {...common}
          ref={confirmField}
          label={t('login.new_password_again')}
          value={confirm}
          onChangeText={(text) => form.set('confirm', text)}
          autoComplete="new-password"
          returnKeyType="go"
          onSubmitEditing={() => void save()}
        />
        <View style={styles.rules}>
          {rows.map(({ rule, label, typed }) => (
            <RuleRow
              key={rule}
              label={label}
              state={passwordRuleRow({ serverRed: serverRuleFailures.includes(rule), ok: rules[rule], typed })}
            />
          ))}
        </View>
        <Trouble
          isOnline={isOnline}
          reasonKey={reasonKey}
          retryAfterS={state.retryAfterS}
          errorKey={isOver ? 'login.sign_in_again_to_change' : state.formError && 'login.couldnt_save_try_again'}
        />
        <PulseCta
          size="big"
          label={t('login.save_password')}
          onPress={() => void save()}
          busy={busy || state.done}
          disabled={!state.canSave && !busy && !state.done}
        />
      </View>
      <HrContactSheet visible={helpOpen} onClose={() => setHelpOpen(false)} />
    </AccessPage>
  );
}

const styles = StyleSheet.create({
  heading: { gap: 6, paddingTop: 24, paddingBottom: 20, paddingHorizontal: 4 },
  title: { color: tokens.textColors.primary },
  subtitle: { color: tokens.textColors.secondary },
  form: { gap: 14 },
  rules: { gap: 4, paddingHorizontal: 4 },
});
