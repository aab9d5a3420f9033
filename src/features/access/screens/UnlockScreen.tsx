import { useFocusEffect, useRouter, useSegments } from 'expo-router';
import { useCallback, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { appUnlockMachine } from '@/core/lock/lockRuntime';
import { useUnlockState } from '@/core/lock/useUnlockState';
import { type SessionState, useAuthStore } from '@/core/session/sessionStore';
import { useSignInNeeded } from '@/core/session/signInNeeded';
import { ownerPersistedWhileViewing } from '@/core/session/view-as/viewAs';
import { useIsOnline } from '@/core/sync/syncStore';
import { appState } from '@/platform/app-state/appState';
import { hardwareBack } from '@/platform/hardware-back/hardwareBack';
import { LinkButton } from '@/ui/button/LinkButton';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { HrContactSheet } from '../HrContactSheet';
import { useDevSession } from '../model/devSession';
import { nameArgs } from '../model/nameArgs';
import { unlockScreenModel } from '../model/unlockScreenModel';
import { AccessPage } from '../parts/AccessPage';
import { PersonRow } from '../parts/PersonRow';
import { UnlockBody } from '../UnlockBody';

/** Before the app at a start, and over it after a while away. The gate takes it away once the lock is open. */
export function UnlockScreen() {
  const t = useT();
  const router = useRouter();
  const machine = useDevSession()?.unlockMachine ?? appUnlockMachine();
  const { capability, offline } = useUnlockState(machine);
  // whoever looks at somebody else's app unlocks it as themselves
  const fullName = useAuthStore((session) => {
    const { user } = (ownerPersistedWhileViewing() ?? session) as Pick<SessionState, 'user'>;
    return user?.full_name ?? null;
  });
  const phone = useAuthStore((session) => session.phone);
  const isOnline = useIsOnline();
  /** The server renews the session no more, and a finger does not change that. */
  const isPasswordDue = useSignInNeeded() && isOnline;
  const isInUse = useSyncExternalStore(appState.subscribe, appState.current) === 'active';
  const [helpOpen, setHelpOpen] = useState(false);
  useNoWayBack();

  const { ctaKey, welcomeKey, notYouKey, notYouRoute, firstName } = unlockScreenModel({ capability, fullName, phone });
  const name = nameArgs(firstName);
  // without a line no password can be typed, nor while nobody knows what became of the last one
  const typeKey = isPasswordDue ? 'login.sign_in_ran_out' : ctaKey ? null : 'login.type_password_to_go_on';
  return (
    <AccessPage
      airy
      foot={<LinkButton small tone="secondary" label={t(notYouKey, name)} onPress={() => router.push(notYouRoute)} />}
    >
      <View style={styles.heading}>
        <Text variant="display" accessibilityRole="header" style={styles.title}>
          {t(welcomeKey, name)}
        </Text>
        <Text variant="para" style={styles.subtitle}>
          {t((!offline && typeKey) || 'login.unlock_to_go_on')}
        </Text>
      </View>
      <View style={styles.body}>
        <PersonRow fullName={fullName} phone={phone} />
        <UnlockBody
          key={String(isPasswordDue)} // asks the machine anew whether a finger will do
          machine={machine}
          foreground={isInUse}
          purpose="app"
          onForgot={() => setHelpOpen(true)}
        />
      </View>
      <HrContactSheet visible={helpOpen} onClose={() => setHelpOpen(false)} />
    </AccessPage>
  );
}

/** Over the app the back button would lead past the lock. */
function useNoWayBack(): void {
  const [group] = useSegments();
  const isOverApp = group === 'lock';
  useFocusEffect(useCallback(() => (isOverApp ? hardwareBack.onPress(() => true) : undefined), [isOverApp]));
}

const styles = StyleSheet.create({
  heading: { gap: 6, paddingHorizontal: 4, paddingTop: 24, paddingBottom: 20 },
  title: { color: tokens.textColors.primary },
  subtitle: { color: tokens.textColors.secondary },
  body: { gap: 20 },
});
