import { requestRuntimeRestart } from '@/core/lang/language';
import { appFirstFrame, onRoutedIntoApp, resetForNewScreen } from '@/core/launch/launchMarks';
import { initLockRuntime } from '@/core/lock/lockRuntime';
import { dispatchLock } from '@/core/lock/lockStore';
import { bootDecided, launchDone } from '@/core/nav/signals';
import { installNetReset } from '@/core/net/netReset';
import { boxRecord } from '@/core/report/blackbox';
import { addLifecycleBreadcrumb } from '@/core/report/report';
import { refreshCardUserFromBootstrap } from '@/core/session/cardProfile';
import { useAuthStore } from '@/core/session/sessionStore';
import { registerDevice } from '@/core/session/sign-in/registerDevice';
import { purgeUrlCacheOnLaunch } from '@/core/session/sign-out/urlCache';
import { loadRefreshToken } from '@/core/session/tokens/credential';
import { reopenAfterUnlock } from '@/core/storage/storage';
import { onBootstrapStored } from '@/core/storage/storedBootstrap';
import { installPendingPrefsRetry } from '@/core/sync/preferences/prefsPorts';
import { initSyncEngine } from '@/core/sync/syncEngine';
import { appState } from '@/platform/app-state/appState';
import { awaitsOtherApp } from '@/platform/app-state/otherApp';
import { clock } from '@/platform/clock/clock';
import { frames } from '@/platform/frames/frames';

import { followUpdates } from '../updates/followUpdates';
import { appBootSteps, runAppBoot } from './appBoot';
import { authBootDeferred } from './authBoot';
import { createBootWatchdog } from './bootWatchdog';
import { followSlowness } from './followSlowness';
import { installLiveRoleRefresh } from './liveRoleRefresh';
import { installQueryLifecycle } from './queryLifecycle';
import { createUnlockRecovery, followUnlock } from './unlockRecovery';

const breadcrumb = (event: string) => addLifecycleBreadcrumb({ event });

const onActive = (listener: () => void) => appState.subscribe((status) => status === 'active' && listener());

/** The phone was locked: its stores may open by now, and the next start finds the session. */
function recoverSession(): void {
  const { sessionGen } = useAuthStore.getState();
  void followUnlock({
    step: createUnlockRecovery({
      needsRecovery: authBootDeferred,
      storageReadable: async () => reopenAfterUnlock() && (await loadRefreshToken()).status !== 'unreadable',
      report: breadcrumb,
      restart: requestRuntimeRestart,
    }),
    isNeeded: () => useAuthStore.getState().sessionGen === sessionGen,
    onForeground: onActive,
    wait: (ms) => new Promise((resolve) => void clock.after(ms, resolve)),
  });
}

function boot(): void {
  createBootWatchdog({
    decided: bootDecided,
    setTimer: clock.after,
    signedIn: () => useAuthStore.getState().isAuthenticated,
    forceLock: () => dispatchLock({ type: 'cold_start', now: clock.now(), lastActiveAt: null, biometricsOn: true }),
    breadcrumb,
  }).start();
  void runAppBoot(appBootSteps(), ({ decision }) => {
    // a sign-in screen would be wrong: somebody may be signed in
    if (decision === 'deferred') recoverSession();
    else bootDecided.fire();
  });
}

let hasStarted = false;

/** When the app's first screen mounts. The phone may take the screen away and bring another one to the same process. */
export function startApp(): void {
  boxRecord('root.mount', { app: appState.current() });
  if (hasStarted) {
    resetForNewScreen();
    if (awaitsOtherApp()) void requestRuntimeRestart('answer_lost');
    return;
  }
  hasStarted = true;
  onActive(() => boxRecord('app.active'));
  // notifications may have been allowed meanwhile in the phone's settings, and an earlier try may have failed
  onActive(() => void registerDevice().catch(() => undefined));
  launchDone.on(() => frames.idle(() => boxRecord('frame.settled')));

  // the animation may not be the first to draw: somebody has to take the phone's start picture away
  onRoutedIntoApp(appFirstFrame);

  installQueryLifecycle();
  installLiveRoleRefresh(onBootstrapStored, refreshCardUserFromBootstrap);
  initLockRuntime();
  boot();
  installPendingPrefsRetry();
  initSyncEngine();
  followUpdates();
  followSlowness();
  installNetReset();
  purgeUrlCacheOnLaunch();
}
