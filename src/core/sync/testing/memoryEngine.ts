import { create } from 'zustand';

import { oneShot } from '@/core/nav/oneShot';
import { createConnectivity } from '@/core/net/connectivity';
import type { NetSnapshot } from '@/core/net/networkStatus';
import { captureSession, sessionStillCurrent } from '@/core/session/sessionSnapshot';
import type { useAuthStore } from '@/core/session/sessionStore';
import { INITIAL_VAULT_STATUS } from '@/core/session/vaultStatus';
import { createVaultItems } from '@/core/storage/vaultItems';
import { createAppState } from '@/platform/app-state/appState.node';

import { createSyncEngine, type SyncEnginePorts } from '../engine';
import { BFF_MUTATION_OP } from '../outbox/mutationQueue';
import { createMutationResults } from '../outbox/mutationResult';
import { useSyncStore } from '../syncStore';
import { FILE_UPLOAD_OP } from '../uploads/uploadQueue';
import { createMemoryQueue } from './memoryQueue';

interface Options {
  queue?: ReturnType<typeof createMemoryQueue>;
  ports?: Partial<SyncEnginePorts>;
  network?: Partial<SyncEnginePorts['network']>;
}

const nothing = (): void => undefined;

/** Tests: a phone with a sync engine of its own. They move its clock, its network, its session and the app. */
export function createMemoryEngine({ queue = createMemoryQueue(), ports, network }: Options = {}) {
  const { clock, vault, state } = queue;
  const status = create(() => useSyncStore.getInitialState());
  const vaultStatus = create(() => INITIAL_VAULT_STATUS);
  const session = create(() => ({
    isAuthenticated: true,
    user: { id: '7' },
    sessionGen: 1,
  })) as unknown as typeof useAuthStore;
  const net = { isConnected: true, isInternetReachable: true };
  const appState = createAppState();
  const tellNetwork = new Set<(snapshot: NetSnapshot) => void>();
  let wiped = nothing;

  const engine = createSyncEngine({
    ...vault,
    clock,
    outbox: queue,
    expireBffRows: queue.expireBffRows,
    parkUnservedFailedRowsOnce: queue.parkUnservedFailedRowsOnce,
    pruneDoneOutbox: queue.pruneDoneOutbox,
    resetFailedOutbox: queue.resetFailedOutbox,
    ...createMutationResults({ ...vault, items: createVaultItems(vault) }),
    noteClientUuidReused: nothing,
    triggerBootstrapRefetch: queue.triggerBootstrapRefetch,
    captureSession: () => captureSession(session),
    sessionStillCurrent: (snapshot) => sessionStillCurrent(snapshot, session),
    offlineOwnedBy: (userId) => userId === state.owner,
    isViewingAs: () => false,
    isGraceLocked: () => vaultStatus.getState().graceLocked,
    refreshGraceLock: nothing,
    graceSessionKind: () => 'card',
    ensureAccessToken: async () => 'token',
    refreshAccessToken: async () => 'token',
    signInNeeded: () => vaultStatus.getState().signInNeeded,
    setSignInNeeded: () => vaultStatus.setState({ signInNeeded: true }),
    setMustChangePassword: (mustChangePassword) => vaultStatus.setState({ mustChangePassword }),
    status,
    session,
    vaultStatus,
    network: {
      model: createConnectivity({
        read: () => status.getState().isOnline,
        write: (isOnline) => status.setState({ isOnline }),
        refresh: async () => net,
        time: clock,
      }),
      isWired: () => true,
      setProbe: nothing,
      probe: async () => net,
      status: async () => ({ isOnline: net.isConnected, isInternetReachable: net.isConnected, type: 'wifi' }),
      subscribe(listener) {
        tellNetwork.add(listener);
        return () => void tellNetwork.delete(listener);
      },
      ...network,
    },
    appState,
    bootDecided: oneShot(),
    whenTodayFirstFrame: async () => undefined,
    wipe: {
      handleTerminalAuthError: async () => null,
      retryPendingWipeReceipt: async () => 0,
      registerWipeTimerCanceller(cancel) {
        wiped = cancel;
        return nothing;
      },
    },
    onTerminal: () => nothing,
    sweepViewTemp: nothing,
    pullsEnabled: true,
    syncForeground: async () => 'synced',
    runLibrary: async () => undefined,
    registerBackgroundSync: async () => true,
    noteStep: nothing,
    ...ports,
  });
  engine.registerSyncHandler(BFF_MUTATION_OP, queue.bffMutationHandler);
  engine.registerSyncHandler(FILE_UPLOAD_OP, queue.fileUploadHandler, { isFile: true });
  queue.setDependencyResolver(queue.resolveUploadDependencies);

  return {
    ...queue,
    ...engine,
    status,
    vaultStatus,
    session,
    appState,
    /** As the phone's system reports it. */
    setOnline(isOnline: boolean): void {
      Object.assign(net, { isConnected: isOnline, isInternetReachable: isOnline });
      for (const tell of tellNetwork) tell(net);
    },
    /** What a wipe does to the engine. */
    wipe: () => wiped(),
  };
}
