export type ReloadOutcome = 'reloaded' | 'ignored' | 'hung' | 'failed';

export interface SafeReloadPorts {
  log(event: string, data: Readonly<Record<string, unknown>>): void;
  bootAgeMs(): number;
  sleep(ms: number): Promise<void>;
  raf(callback: () => void): void;
  runAfterInteractions(callback: () => void): void;
  /** Keeps the restart out of a sign-in that is under way. */
  whenCredentialIdle(restart: () => Promise<boolean>): Promise<boolean>;
  /** Covers the screen: the layout is already half mirrored. */
  setBlank(blank: boolean): void;
  /** Answers whether a restart was begun. */
  reload(): Promise<boolean>;
  markReloading?(): void;
  markReloadOpen?(): void;
  clearReloadMark?(): void;
  isRestarting?(): boolean;
}

export const BOOT_SETTLE_MS = 2000;
export const FRAME_CAP_MS = 500;
export const INTERACTIONS_CAP_MS = 1500;
/** A restart that has not happened by then will not. */
export const RELOAD_WATCHDOG_MS = 10_000;

const messageOf = (error: unknown) =>
  error instanceof Error && error.message ? error.message.slice(0, 120) : 'unknown';

/** Restarts the app's runtime at a moment when nothing is lost, and once a process at most. */
export function createSafeReload() {
  let attempted = false;

  async function requestSafeReload(
    reason: string,
    ports: SafeReloadPorts,
    { onNotRestarted }: { onNotRestarted?: () => void } = {},
  ): Promise<ReloadOutcome> {
    if (attempted) {
      ports.log('reload.ignored_second_request', { reason });
      return 'ignored';
    }
    attempted = true;
    ports.log('reload.requested', { reason });

    let blanked = false;
    let hung = false;
    const atMost = (ms: number, wait: (done: () => void) => void) =>
      Promise.race([new Promise<void>(wait), ports.sleep(ms)]);

    async function restart(): Promise<boolean> {
      blanked = true;
      ports.setBlank(true);
      await atMost(FRAME_CAP_MS, ports.raf);
      await atMost(FRAME_CAP_MS, ports.raf);
      await atMost(INTERACTIONS_CAP_MS, ports.runAfterInteractions);
      ports.markReloading?.();
      return Promise.race([
        ports.reload(),
        ports.sleep(RELOAD_WATCHDOG_MS).then(() => {
          hung = true;
          return false;
        }),
      ]);
    }

    async function giveUp(event: string): Promise<void> {
      ports.log(event, { reason });
      ports.markReloadOpen?.();
      if (ports.isRestarting?.()) {
        ports.log('reload.restore_deferred_restarting', { reason });
        await ports.sleep(RELOAD_WATCHDOG_MS);
      }
      ports.setBlank(false);
    }

    async function watchRestart(): Promise<void> {
      await ports.sleep(RELOAD_WATCHDOG_MS);
      await giveUp('reload.did_not_restart');
      onNotRestarted?.();
    }

    let began = false;
    try {
      const young = BOOT_SETTLE_MS - Math.max(0, ports.bootAgeMs()); // the phone's clock may have been set back
      if (young > 0) await ports.sleep(young);
      began = await ports.whenCredentialIdle(restart);
    } catch (error) {
      ports.log('reload.failed', { reason, error: messageOf(error) });
    }
    if (began) {
      void watchRestart();
      return 'reloaded';
    }
    if (hung) {
      await giveUp('reload.hung');
      return 'hung';
    }
    ports.log('reload.not_triggered', { reason });
    ports.clearReloadMark?.();
    if (blanked) ports.setBlank(false);
    return 'failed';
  }

  return { requestSafeReload, reloadAttemptedThisBoot: () => attempted };
}
