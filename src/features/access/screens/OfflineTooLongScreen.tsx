import { useEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';

import { useIsLookedAt } from '@/core/feature/useInView';
import { useRecovery } from '@/core/feature/useRecovery';
import { useT } from '@/core/lang/useT';
import { useHrLinks } from '@/core/session/sign-in/useHrLinks';
import { useIsOnline } from '@/core/sync/syncStore';
import { openLink } from '@/platform/links/openLink';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { StateBody } from '@/ui/status/StateBody';
import { StateCard } from '@/ui/status/StateCard';
import { StatusBanner } from '@/ui/status/StatusBanner';

import { createOfflineLock, type OfflineLockDeps, offlineLockDeps } from '../model/offlineLock';
import { AccessPage } from '../parts/AccessPage';

/** The phone was away from the server for longer than it may be. The gate moves on as soon as it has answered. */
export function OfflineTooLongScreen({ lockDeps }: { lockDeps?: OfflineLockDeps }) {
  const t = useT();
  const [lock] = useState(() => createOfflineLock(lockDeps ?? offlineLockDeps()));
  const { days, busy, failed, clockWrong } = useSyncExternalStore(lock.subscribe, lock.getState);
  const { call } = useHrLinks(true);
  const isOnline = useIsOnline();
  useEffect(() => {
    if (isOnline) void lock.tryAgain(); // the screen promises to open by itself
  }, [lock, isOnline]);
  // also on a line that was dead all the while and never left
  useRecovery({ isDue: true, isBusy: busy, mayAsk: useIsLookedAt(), recover: lock.tryAgain });
  const words = clockWrong
    ? { title: t('login.set_your_clock_to_continue'), body: t('login.check_your_phones_clock') }
    : {
        title: t('login.connect_to_the_internet_to_continue'),
        body: days === null ? undefined : t('login.its_been_n1_days_offline_your', { count: days }),
        note: t('login.everything_unlocks_by_itself_once_youre'),
      };
  return (
    <AccessPage>
      <StateBody>
        <StateCard icon="lock" {...words}>
          <PulseCta label={t('login.try_again')} icon="refresh" onPress={() => void lock.tryAgain()} busy={busy} />
        </StateCard>
        <View style={styles.below}>
          {failed && !clockWrong && (
            <StatusBanner
              variant={isOnline ? 'attention' : 'offline'}
              text={t(isOnline ? 'today.try_again_shortly' : 'login.still_no_connection')}
            />
          )}
          {call && <GhostButton label={t('login.call_hr')} icon="phone" onPress={() => void openLink(call)} />}
        </View>
      </StateBody>
    </AccessPage>
  );
}

const styles = StyleSheet.create({ below: { gap: 12, marginTop: 16 } });
