import { type RefObject, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import type { LoginForm, LoginFormState } from '@/core/session/sign-in/loginForm';
import { Field } from '@/ui/form/Field';

import { phoneFieldValue } from '../model/phoneDisplay';

interface Props {
  form: LoginForm;
  state: LoginFormState;
  password: RefObject<TextInput | null>;
  onSubmit: () => void;
}

export function LoginFields({ form, state, password, onSubmit }: Props) {
  const t = useT();
  const [isTyping, setIsTyping] = useState(false);
  const isWrong = state.error === 'bad_credentials';
  return (
    <View style={styles.fields}>
      <Field
        figure
        verbatim // HR's message has the password in it
        label={t('login.phone_number')}
        value={phoneFieldValue(state.phone, isTyping)}
        onChangeText={(text) => {
          setIsTyping(true); // not already when it is touched: digits must not move under the finger
          // the message from HR has filled in both
          if (form.setPhoneText(text)) password.current?.focus();
        }}
        onBlur={() => setIsTyping(false)}
        keyboardType="phone-pad"
        autoComplete="username"
        textContentType="username"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => password.current?.focus()}
        editable={!state.busy}
        invalid={isWrong}
      />
      <Field
        ref={password}
        secure
        label={t('login.password')}
        value={state.password}
        onChangeText={form.setPassword}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="current-password"
        textContentType="password"
        returnKeyType="go"
        onSubmitEditing={onSubmit}
        editable={!state.busy}
        error={isWrong ? t('login.the_phone_number_or_password_is') : null}
      />
    </View>
  );
}

const styles = StyleSheet.create({ fields: { gap: 14 } });
