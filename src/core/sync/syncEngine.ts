import { bootDecided, whenTodayFirstFrame } from '@/core/nav/signals';
import { connectivity, connectivityWired, setConnectivityProbe } from '@/core/net/connectivity';
import { authedFetch } from '@/core/net/direct';
import { getNetworkStatus, refreshNetSnapshot, subscribeNetSnapshots } from '@/core/net/networkStatus';
import { boxRecord } from '@/core/report/blackbox';
import { graceSessionKind, isGraceLocked, refreshGraceLock } from '@/core/session/grace';
import { captureSession, sessionStillCurrent } from '@/core/session/sessionSnapshot';
import { useAuthStore } from '@/core/session/sessionStore';
import { onTerminal } from '@/core/session/tokens/terminal';
import { ensureAccessToken, refreshAccessToken } from '@/core/session/tokens/tokenRefresh';
import { setMustChangePassword, useVaultStatus } from '@/core/session/vaultStatus';
import { isViewingAs } from '@/core/session/view-as/viewAs';
import { getDb, VAULT_PULL_ENABLED } from '@/core/storage/offlineDb';
import { offlineOwnedBy } from '@/core/storage/offlineOwner';
import { sweepViewTemp } from '@/core/storage/vaultFiles';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';

import { registerBackgroundSync, setBackgroundWork } from './backgroundSync';
import { createSyncEngine, type WipePort } from './engine';
import { runLibrary } from './library/runLibrary';
import {
  BFF_MUTATION_OP,
  bffMutationHandler,
  setBootstrapRequester,
  setDependencyResolver,
  setDrainRequester,
  setEnqueueNotifier,
  triggerBootstrapRefetch,
} from './outbox/mutationQueue';
import { applyMutationResult, noteClientUuidReused, removeLocalEntityFor } from './outbox/mutationResult';
import { claimOutbox, getOutbox, listOutbox, outboxCounts, unclaimOutbox, updateOutboxFields } from './outbox/outbox';
import { expireBffRows, parkUnservedFailedRowsOnce, pruneDoneOutbox, resetFailedOutbox } from './outbox/outboxUpkeep';
import { createRpcHandler } from './outbox/rpcHandler';
import { fetchBootstrap } from './pull/fetchBootstrap';
import { syncForeground } from './syncForeground';
import { useSyncStore } from './syncStore';
import { FILE_UPLOAD_OP, fileUploadHandler, resolveUploadDependencies } from './uploads/uploadQueue';

/** Until the wipe is there, a session that has ended only stops the sending. */
const wipe: WipePort = {
  handleTerminalAuthError: async () => null,
  retryPendingWipeReceipt: async () => 0,
  registerWipeTimerCanceller: () => () => undefined,
};

/** Before `initSyncEngine`. */
export function setWipePort(port: WipePort): void {
  Object.assign(wipe, port);
}

export const {
  initSyncEngine,
  drainOutbox,
  scheduleDrain,
  syncNow,
  outboxSettled,
  refreshSyncCounts,
  registerSyncHandler,
  setRowFilter,
  runForegroundSync,
} = createSyncEngine({
  clock,
  now: clock.now,
  getDb,
  outbox: { claimOutbox, getOutbox, listOutbox, outboxCounts, unclaimOutbox, updateOutboxFields },
  expireBffRows,
  parkUnservedFailedRowsOnce,
  pruneDoneOutbox,
  resetFailedOutbox,
  applyMutationResult,
  removeLocalEntityFor,
  noteClientUuidReused,
  triggerBootstrapRefetch,
  captureSession,
  sessionStillCurrent,
  offlineOwnedBy,
  isViewingAs,
  isGraceLocked,
  refreshGraceLock,
  graceSessionKind,
  // one that cannot be renewed may still do for a moment
  ensureAccessToken: async () => (await ensureAccessToken()) ?? useAuthStore.getState().accessToken,
  refreshAccessToken,
  signInNeeded: () => useVaultStatus.getState().signInNeeded,
  setSignInNeeded: () => useVaultStatus.setState({ signInNeeded: true }),
  setMustChangePassword,
  status: useSyncStore,
  session: useAuthStore,
  vaultStatus: useVaultStatus,
  network: {
    model: connectivity,
    isWired: connectivityWired,
    setProbe: setConnectivityProbe,
    probe: refreshNetSnapshot,
    status: getNetworkStatus,
    subscribe: subscribeNetSnapshots,
  },
  appState,
  bootDecided,
  whenTodayFirstFrame,
  wipe,
  onTerminal,
  sweepViewTemp,
  pullsEnabled: VAULT_PULL_ENABLED,
  syncForeground,
  runLibrary,
  registerBackgroundSync,
  noteStep: (step) => boxRecord('sync.start', { step }),
});

registerSyncHandler(BFF_MUTATION_OP, bffMutationHandler);
registerSyncHandler(FILE_UPLOAD_OP, fileUploadHandler, { isFile: true });
registerSyncHandler('rpc', createRpcHandler(authedFetch));
setDependencyResolver(resolveUploadDependencies);
setBootstrapRequester(fetchBootstrap);
setDrainRequester(() => scheduleDrain());
setEnqueueNotifier(() => {
  refreshSyncCounts();
  scheduleDrain();
});
setBackgroundWork({ drainOutbox });
