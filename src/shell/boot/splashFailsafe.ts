import { createEmitter } from '@/core/async/emitter';
import { reportStall } from '@/core/report/stalls';
import { splash } from '@/platform/splash/splash';

import { type ActiveClockPorts, activeClockPorts, createActiveClock } from './activeClock';

export const SPLASH_FAILSAFE_ACTIVE_MS = 6000;

/** What the first screen waits for. */
export interface SplashFacts {
  readonly rtlReady: boolean;
  readonly fontsLoaded: boolean;
  readonly fontError: boolean;
}

interface Ports extends ActiveClockPorts {
  hide(): unknown;
  report(facts: Readonly<Record<string, unknown>>): void;
}

function quietly(work: () => unknown): void {
  try {
    work();
  } catch {
    // the screen matters more
  }
}

export const rootMayRender = ({
  rtlReady,
  fontsLoaded,
  fontError,
  forced,
}: SplashFacts & { readonly forced: boolean }): boolean => forced || (rtlReady && (fontsLoaded || fontError));

/** Shows the app as it is when what it waits for does not come. */
export function createSplashFailsafe({ hide, report, ...clockPorts }: Ports, afterMs = SPLASH_FAILSAFE_ACTIVE_MS) {
  let isReady = false;
  let isForced = false;
  let facts: SplashFacts = { rtlReady: false, fontsLoaded: false, fontError: false };
  const forced = createEmitter();

  const clock = createActiveClock(clockPorts, (activeMs) => {
    if (isReady || isForced || activeMs < afterMs) return;
    isForced = true;
    clock.stop();
    const { rtlReady, fontsLoaded, fontError } = facts;
    quietly(() => report({ rtl: rtlReady, fonts: fontsLoaded, fontError, activeMs }));
    quietly(hide);
    forced.emit();
  });

  return {
    start: clock.start,
    markReady(): void {
      isReady = true;
      clock.stop();
    },
    setFacts(now: SplashFacts): void {
      facts = now;
    },
    forced: () => isForced,
    /** Told once, when the app has to be drawn all the same. */
    subscribe: forced.on,
  };
}

export const splashFailsafe = createSplashFailsafe({
  ...activeClockPorts,
  hide: () => void splash.hide().catch(() => undefined),
  report: (facts) => reportStall('splash.failsafe', facts),
});
