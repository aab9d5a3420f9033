import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { tx, type ViewContext } from '@/core/format/viewContext';
import { pushPermission } from '@/core/push/pushToken';
import { appState } from '@/platform/app-state/appState';
import { openAppSettings } from '@/platform/links/openAppSettings';
import { LinkButton } from '@/ui/button/LinkButton';
import { StatusBanner } from '@/ui/status/StatusBanner';

type PushPermission = Awaited<ReturnType<typeof pushPermission>>;

const shouldShowNotificationsOff = (permission: PushPermission): boolean =>
  permission === 'denied' || permission === 'undetermined';

/** Whether the phone keeps notifications back. Asks again whenever the user returns, perhaps from the settings. */
function useNotificationsOff(): boolean {
  const [isOff, setIsOff] = useState(false);
  useEffect(() => {
    let isHere = true;
    async function look(): Promise<void> {
      const permission = await pushPermission();
      if (isHere) setIsOff(shouldShowNotificationsOff(permission));
    }
    void look();
    const stop = appState.subscribe((status) => {
      if (status === 'active') void look();
    });
    return () => {
      isHere = false;
      stop();
    };
  }, []);
  return isOff;
}

/** Asks for notifications, as long as the phone does not let them through. */
export function NotificationsOffNotice({ ctx }: { ctx: ViewContext }) {
  const isOff = useNotificationsOff();
  const text = tx(ctx, 'inbox.notifications_off');
  const action = tx(ctx, 'inbox.notifications_off_action');
  if (!isOff || !text || !action) return null;
  return (
    <View style={styles.notice}>
      <StatusBanner variant="attention" icon="alert" text={text}>
        <View style={styles.action}>
          <LinkButton small label={action} onPress={() => void openAppSettings()} />
        </View>
      </StatusBanner>
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { marginBottom: 12 },
  // its touch area is taller than its words
  action: { alignSelf: 'flex-start', marginVertical: -10, marginStart: -6 },
});
