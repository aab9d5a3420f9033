import { useRef } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';

import type { TextKey } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import type { ChangePasswordForm, ChangePasswordFormState } from '@/core/session/password/changePasswordForm';
import { MIN_PASSWORD_LENGTH, passwordRuleRow } from '@/core/session/password/passwordRules';
import { PulseCta } from '@/ui/button/PulseCta';
import { Field } from '@/ui/form/Field';

import { RuleRow } from './parts/RuleRow';
import { Trouble } from './parts/Trouble';

interface Props {
  form: ChangePasswordForm;
  state: ChangePasswordFormState;
  isOnline: boolean;
  /** Over the field of the current password; null when the app knows it. */
  currentLabel: string | null;
  /** The rule that the new password is another one. */
  differsLabel: string;
  saveLabel: string;
  /** Key of the text about the last try. */
  errorKey: TextKey | null;
  onSave: () => void;
}

/** The form for a new password, with the rules and whatever the server says of it. */
export function PasswordFields({ form, state, isOnline, currentLabel, differsLabel, saveLabel, ...rest }: Props) {
  const t = useT();
  const { current, next, confirm, rules, serverRuleFailures, busy, done } = state;
  const { errorKey, onSave } = rest;
  const nextField = useRef<TextInput>(null);
  const confirmField = useRef<TextInput>(null);

  const throttledKey = state.retryAfterS ? 'login.too_many_attempts_try_again_in' : null;
  const reasonKey = isOnline ? throttledKey : 'login.youre_offline_saving_needs_an';
  const rows = [
    { rule: 'longEnough', label: t('login.rule_long_enough', { min: MIN_PASSWORD_LENGTH }), typed: next !== '' },
    { rule: 'differsFromCurrent', label: differsLabel, typed: next !== '' },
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
    <View style={styles.form}>
      {currentLabel !== null && (
        <Field
          {...common}
          label={currentLabel}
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
        onSubmitEditing={onSave}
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
      <Trouble isOnline={isOnline} reasonKey={reasonKey} retryAfterS={state.retryAfterS} errorKey={errorKey} />
      <PulseCta
        size="big"
        label={saveLabel}
        onPress={onSave}
        busy={busy || done}
        disabled={!state.canSave && !busy && !done}
      />
    </View>
  );
}

const styles = StyleSheet.create({ form: { gap: 14 }, rules: { gap: 4, paddingHorizontal: 4 } });
