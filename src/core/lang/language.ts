import { oneShot } from '@/core/nav/oneShot';
import { addReloadBreadcrumb, reportError } from '@/core/report/report';
import { reloadWhenCredentialIdle } from '@/core/session/tokens/credentialLock';
import type { KvStore } from '@/core/storage/memoryKv';
import { bootKv, kvMode, storage } from '@/core/storage/storage';
import type { KvMode } from '@/core/storage/stores';
import { clock as realClock, type Clock } from '@/platform/clock/clock';
import { direction as realDirection, type Direction } from '@/platform/direction/direction';
import { frames as realFrames, type Frames } from '@/platform/frames/frames';
import { restartRuntime } from '@/platform/restart/restart';

import { APP_LANGUAGE_KEY, readAppLanguage } from './appLanguage';
import {
  decideColdBootDirection,
  directionCalls,
  type DirectionState,
  formatReloadMark,
  parseDirectionState,
  parseReloadMark,
} from './coldBootDirection';
import { createFlag } from './flag';
import { i18n, type Language } from './i18n';
import { createSafeReload, type ReloadOutcome, type SafeReloadPorts } from './safeReload';

interface LanguagePorts {
  /** Keeps the language. */
  general: KvStore;
  /** Keeps what was tried to mirror the layout: readable at every start. */
  boot: KvStore;
  kvMode(): KvMode;
  direction: Direction;
  showTexts(lang: Language): Promise<unknown>;
  restart(reason: string): Promise<boolean>;
  whenCredentialIdle: SafeReloadPorts['whenCredentialIdle'];
  clock: Clock;
  frames: Frames;
}

const STATE_KEY = 'tarvo-layout-direction';
const MARK_KEY = 'tarvo-layout-reload';

/**
 * The app's language and, with it, the direction of its layout. Texts change at once; the phone mirrors a layout only
 * when the runtime starts again.
 */
export function createLanguage(ports: LanguagePorts) {
  const { general, boot, clock, direction } = ports;
  const startedAt = clock.now();
  const { requestSafeReload, reloadAttemptedThisBoot } = createSafeReload();
  const reloadBlank = createFlag();
  const directionReady = oneShot();
  let reloadingAt = startedAt;

  const breadcrumb = (event: string, data?: Readonly<Record<string, unknown>>) => addReloadBreadcrumb({ event, data });
  const applyDirection = (wantRTL: boolean) => direction.set(directionCalls(wantRTL));

  function keepState(state: DirectionState | null): void {
    if (state) boot.set(STATE_KEY, JSON.stringify(state));
    else boot.remove(STATE_KEY);
  }

  const reloadFor = (reason: string, onNotRestarted?: () => void): Promise<ReloadOutcome> =>
    requestSafeReload(
      reason,
      {
        log: breadcrumb,
        bootAgeMs: () => clock.now() - startedAt,
        sleep: (ms) => new Promise((done) => void clock.after(ms, done)),
        raf: ports.frames.next,
        runAfterInteractions: ports.frames.idle,
        whenCredentialIdle: ports.whenCredentialIdle,
        setBlank: reloadBlank.set,
        reload: () => ports.restart(reason),
        markReloading() {
          reloadingAt = clock.now();
          boot.set(MARK_KEY, formatReloadMark(reloadingAt, false));
        },
        markReloadOpen: () => boot.set(MARK_KEY, formatReloadMark(reloadingAt, true)),
        clearReloadMark: () => boot.remove(MARK_KEY),
      },
      { onNotRestarted },
    );

  /** Answers whether the root may be drawn now. */
  async function settleDirection(): Promise<boolean> {
    if (ports.kvMode() === 'memory') {
      breadcrumb('reload.direction_skipped_storage_locked');
      return true;
    }
    const lang = readAppLanguage(general);
    const wantRTL = lang === 'ar';
    const state = parseDirectionState(boot.getString(STATE_KEY));
    const mark = parseReloadMark(boot.getString(MARK_KEY));
    const { decision, nextState, newlyUnfixable } = decideColdBootDirection({
      isRTL: direction.isRTL(),
      wantRTL,
      lang,
      reloadMarkAt: mark?.at ?? null,
      reloadMarkOpen: mark?.open === true,
      now: clock.now(),
      state,
      deviceRTL: !wantRTL && direction.deviceRTL(), // slow to ask, and it matters for English only
    });
    if (nextState !== undefined) keepState(nextState);
    if (decision === 'none') {
      // a restart that never ended would otherwise forbid every later one
      if (mark?.open) boot.remove(MARK_KEY);
      return true;
    }
    applyDirection(wantRTL);
    if (decision !== 'reload') {
      if (decision === 'skip_loop') breadcrumb('reload.direction_loop_skipped', { lang });
      else if (newlyUnfixable) breadcrumb('reload.direction_unfixable', { lang });
      return true;
    }
    const outcome = await reloadFor('cold_boot_direction', directionReady.fire);
    if (outcome === 'reloaded') return false;
    if (outcome !== 'hung') keepState(state);
    return true;
  }

  return {
    reloadBlank,
    /** The root waits for this before it draws anything. */
    directionReady,
    reloadAttemptedThisBoot,
    /** Once a start, before the first screen. */
    async coldBootRtlCheck(): Promise<void> {
      try {
        if (!(await settleDirection())) return;
      } catch (error) {
        reportError(error, { where: 'cold_boot_direction' });
      }
      directionReady.fire();
    },
    async setAppLanguage(lang: Language): Promise<'unchanged' | 'reloading' | 'ignored' | 'failed'> {
      const previous = readAppLanguage(general);
      general.set(APP_LANGUAGE_KEY, lang);
      if (previous !== lang) keepState(null);
      await ports.showTexts(lang);
      const wantRTL = lang === 'ar';
      applyDirection(wantRTL);
      if (direction.isRTL() === wantRTL) return 'unchanged';
      const outcome = await reloadFor('language');
      if (outcome === 'reloaded') return 'reloading';
      breadcrumb('language.direction_deferred_to_next_launch', { outcome });
      return outcome === 'hung' ? 'failed' : outcome;
    },
    /** For other reasons than the language, such as an update. Anything but `reloaded` means that there will be none. */
    requestRuntimeRestart: (reason: string): Promise<ReloadOutcome> => reloadFor(reason),
  };
}

const showTexts = (lang: Language) => i18n.changeLanguage(lang);

export const { reloadBlank, directionReady, coldBootRtlCheck, setAppLanguage, requestRuntimeRestart } = createLanguage({
  general: storage,
  boot: bootKv,
  kvMode,
  direction: realDirection,
  showTexts,
  restart: restartRuntime,
  whenCredentialIdle: reloadWhenCredentialIdle,
  clock: realClock,
  frames: realFrames,
});

/** Texts in the stored language from the first screen on. */
export const showStoredLanguage = (): void => void showTexts(readAppLanguage());
