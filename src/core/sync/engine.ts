import { createAlarm } from '@/core/async/alarm';
import type { OneShot } from '@/core/nav/oneShot';
import type { connectivity } from '@/core/net/connectivity';
import type { NetSnapshot, NetworkStatus } from '@/core/net/networkStatus';
import { messageOf } from '@/core/report/errorText';
import type { useAuthStore } from '@/core/session/sessionStore';
import type { onTerminal, TerminalAuthEvent } from '@/core/session/tokens/terminal';
import type { useVaultStatus, VaultStatus } from '@/core/session/vaultStatus';
import type { AppStatePort, AppStatus } from '@/platform/app-state/port';

import { createDrain, type DrainPorts } from './outbox/drain';
import { shouldPullOnForeground } from './policy';

/** What ends a session and takes its data off the phone. */
export interface WipePort {
  handleTerminalAuthError(event: TerminalAuthEvent): Promise<unknown>;
  retryPendingWipeReceipt(): Promise<unknown>;
  /** `cancel` runs in every wipe. Returns the function that takes it back. */
  registerWipeTimerCanceller(cancel: () => void): () => void;
}

export interface SyncEnginePorts extends Omit<DrainPorts, 'findNetwork' | 'isOnline' | 'recheck' | 'bffIsOpen'> {
  network: {
    model: Pick<typeof connectivity, 'dispose' | 'isOnline' | 'onAppState' | 'onNetSnapshot' | 'recheck' | 'subscribe'>;
    /** Whether the model has somebody who looks at the network for it. */
    isWired(): boolean;
    setProbe(probe: (() => Promise<NetSnapshot>) | null): void;
    probe(): Promise<NetSnapshot>;
    status(): Promise<NetworkStatus>;
    subscribe(listener: (snapshot: NetSnapshot) => void): () => void;
  };
  appState: Pick<AppStatePort, 'subscribe'>;
  session: Pick<typeof useAuthStore, 'subscribe'>;
  vaultStatus: Pick<typeof useVaultStatus, 'getState' | 'subscribe'>;
  graceSessionKind(): string;
  refreshGraceLock(): unknown;
  bootDecided: Pick<OneShot, 'on'>;
  whenTodayFirstFrame(): Promise<void>;
  wipe: WipePort;
  onTerminal: typeof onTerminal;
  sweepViewTemp(): void;
  resetFailedOutbox(): number;
  pullsEnabled: boolean;
  syncForeground(options: { automatic: boolean }): Promise<'locked' | 'synced'>;
  runLibrary(): Promise<unknown>;
  registerBackgroundSync(): Promise<boolean>;
  /** The steps of a start, for the report on one that hangs. */
  noteStep(step: string): void;
}

/** What the first screens need comes first. */
const START_DELAY_MS = 3000;

async function quietly(what: string, work: () => unknown): Promise<void> {
  try {
    await work();
  } catch (error) {
    console.warn(`[sync-engine] ${what}:`, messageOf(error));
  }
}

/** Something that holds up the whole queue. */
const isHeld = ({ mustChangePassword, graceLocked, signInNeeded }: VaultStatus) =>
  mustChangePassword || graceLocked || signInNeeded;

/** Sends the outbox and brings what is new, whenever the phone, the network and the session allow it. */
export function createSyncEngine(ports: SyncEnginePorts) {
  const { clock, network, wipe, vaultStatus } = ports;
  const { model } = network;
  /** Another one at every start; null while stopped. */
  let run: object | null = null;
  let isPulling = false;
  let lastPullAt: number | null = null;

  /** In the background nobody feeds the model, so the phone is asked. */
  async function findNetwork(): Promise<boolean> {
    if (!network.isWired()) {
      const { isOnline } = await network.status();
      model.onNetSnapshot({ isConnected: isOnline, isInternetReachable: isOnline });
    }
    return model.isOnline() || model.recheck();
  }

  const drain = createDrain({
    ...ports,
    findNetwork,
    isOnline: model.isOnline,
    recheck: model.recheck,
    bffIsOpen: () => !vaultStatus.getState().mustChangePassword && ports.graceSessionKind() === 'card',
  });
  const { scheduleDrain, refreshSyncCounts } = drain;
  const nextPull = createAlarm(() => void runForegroundSync(), clock);
  const scheduleForegroundSync = (delayMs = 0): void => nextPull.set(delayMs);

  async function pull(): Promise<void> {
    const session = ports.captureSession();
    if (!(await findNetwork()) || (await ports.syncForeground({ automatic: true })) !== 'synced') return;
    if (ports.sessionStillCurrent(session)) lastPullAt = clock.now();
    void quietly('library stopped', ports.runLibrary); // takes long, and the next pull need not wait for it
  }

  async function runForegroundSync(): Promise<void> {
    const session = ports.captureSession();
    const isOwner = ports.sessionStillCurrent(session) && ports.offlineOwnedBy(session.userId);
    if (!ports.pullsEnabled || isPulling || !isOwner || ports.graceSessionKind() !== 'card') return;
    isPulling = true;
    await quietly('foreground sync stopped', pull);
    isPulling = false;
  }

  function cancelEngineTimers(): void {
    drain.cancelTimers();
    nextPull.clear();
  }

  const retryReceipts = () => void quietly('wipe receipts', wipe.retryPendingWipeReceipt);

  /** What failed for a passing reason gets another chance whenever the employee comes back. */
  function autoRetryFailed(): void {
    void quietly('failed rows', ports.resetFailedOutbox);
    refreshSyncCounts();
  }

  function openOutbox(): void {
    try {
      ports.getDb();
      ports.parkUnservedFailedRowsOnce();
      refreshSyncCounts();
    } catch (error) {
      console.warn('[sync-engine] offline DB unavailable:', error);
    }
  }

  function followApp(): (status: AppStatus) => void {
    let wasBackgrounded = false;
    return (status) => {
      model.onAppState(status);
      if (status === 'background') wasBackgrounded = true;
      if (status !== 'active') return;
      autoRetryFailed();
      scheduleDrain(0); // before the pull, which shows what the server makes of it
      retryReceipts();
      if (shouldPullOnForeground({ wasBackgrounded, lastSuccessAt: lastPullAt, now: clock.now() })) {
        scheduleForegroundSync();
      }
      wasBackgrounded = false;
    };
  }

  function onNetworkReturn(): void {
    scheduleDrain(0);
    retryReceipts();
    scheduleForegroundSync();
  }

  async function registerInBackground(): Promise<void> {
    try {
      if (await ports.registerBackgroundSync()) return;
      console.warn('[sync-engine] background sync NOT registered — queue drains only in foreground');
    } catch (error) {
      console.warn('[sync-engine] background sync registration threw:', error);
    }
  }

  /** A sign-in itself fetches only what the first screens show, and the sign-out before it has ended the background task. */
  function onSignIn(): void {
    scheduleDrain();
    if (ports.isViewingAs()) return;
    scheduleForegroundSync(START_DELAY_MS);
    void registerInBackground();
  }

  function onHoldEnded(): void {
    scheduleDrain();
    scheduleForegroundSync(START_DELAY_MS);
  }

  /** Everything that can set off a drain or a pull. Returns the functions that end it. */
  function listen(): (() => void)[] {
    network.setProbe(network.probe);
    return [
      ports.appState.subscribe(followApp()),
      network.subscribe(model.onNetSnapshot),
      model.subscribe((isOnline) => isOnline && onNetworkReturn()),
      ports.session.subscribe((now, before) => {
        const isSame = before.isAuthenticated && now.user?.id === before.user?.id;
        if (now.isAuthenticated && !isSame) onSignIn();
      }),
      vaultStatus.subscribe((now, before) => isHeld(before) && !isHeld(now) && onHoldEnded()),
      () => network.setProbe(null),
      model.dispose,
    ];
  }

  return {
    ...drain,
    runForegroundSync,
    /** Once the app's screens are there. Returns the function that stops it again. */
    initSyncEngine(): () => void {
      if (run) return () => undefined;
      const own = {};
      run = own;
      void quietly('old copies', ports.sweepViewTemp);
      ports.noteStep('sweepViewTemp');
      retryReceipts();
      ports.noteStep('retryPendingWipeReceipt');
      void quietly('grace', ports.refreshGraceLock);
      ports.noteStep('refreshGraceLock');
      const ends = [
        ports.onTerminal((event) => void quietly('end of the session', () => wipe.handleTerminalAuthError(event))),
        wipe.registerWipeTimerCanceller(() => {
          cancelEngineTimers();
          lastPullAt = null;
        }),
      ];
      ports.noteStep('handlers');
      openOutbox();
      autoRetryFailed();
      ends.push(...listen());

      const startedAt = clock.now();
      const startDelay = () => Math.max(0, START_DELAY_MS - (clock.now() - startedAt));
      scheduleDrain(startDelay());
      // until then it is not known for whom to send
      ends.push(ports.bootDecided.on(() => scheduleDrain(startDelay())));
      void ports.whenTodayFirstFrame().then(() => {
        if (run !== own) return undefined;
        scheduleForegroundSync(startDelay());
        return registerInBackground();
      });
      return () => {
        if (run !== own) return;
        run = null;
        cancelEngineTimers();
        for (const end of ends) end();
      };
    },
  };
}
