import { createEmitter } from '@/core/async/emitter';
import { boxRecord } from '@/core/report/blackbox';
import { type Frames, frames } from '@/platform/frames/frames';
import { splash } from '@/platform/splash/splash';

/** A promise when the hiding takes a while and may fail. */
type SplashHider = () => Promise<void> | void;

interface Ports {
  hideSplash: SplashHider;
  record(event: string): void;
  frames: Pick<Frames, 'next'>;
}

/** What has been on the screen since the app started. */
export function createLaunchMarks({ hideSplash, record, frames: { next } }: Ports) {
  let hider = hideSplash;
  let splashState: 'shown' | 'hiding' | 'hidden' = 'shown';
  let routedIntoApp = false;
  let entered = createEmitter();

  function hideOnce(): void {
    if (splashState !== 'shown') return;
    splashState = 'hidden';
    try {
      const asked = hider();
      if (!asked) return;
      splashState = 'hiding';
      const settle = (to: typeof splashState) => () => {
        if (splashState === 'hiding') splashState = to;
      };
      asked.then(settle('hidden'), settle('shown')); // the next frame tries again
    } catch {
      // there is no splash screen to hide
    }
  }

  function authScreenLaidOut(): void {
    record('frame.auth_first');
    hideOnce();
  }

  function resetForNewScreen(): void {
    splashState = 'shown';
    routedIntoApp = false;
  }

  return {
    /** The first real frame of the app is on the screen. */
    appFirstFrame(): void {
      record('frame.first');
      hideOnce();
    },
    authScreenLaidOut,
    /** For the first layout of a gate screen: it is drawn a frame later. */
    authScreenFirstFrame(): void {
      if (splashState !== 'hidden') next(authScreenLaidOut);
    },
    setSplashHider(hide: SplashHider): void {
      hider = hide;
    },
    /** The router shows a screen of this group and nothing stands before it. */
    noteRouteGroup(group: string): void {
      if (group !== '(app)' || routedIntoApp) return;
      routedIntoApp = true;
      entered.emit();
    },
    hasRoutedIntoApp: () => routedIntoApp,
    /** Hears the entry into the app, not one that was before. */
    onRoutedIntoApp: (listener: () => void): (() => void) => entered.on(listener),
    resetForNewScreen,
    resetLaunch(): void {
      resetForNewScreen();
      entered = createEmitter();
    },
  };
}

export const {
  appFirstFrame,
  authScreenLaidOut,
  authScreenFirstFrame,

  noteRouteGroup,
  hasRoutedIntoApp,
  onRoutedIntoApp,
  resetForNewScreen,
  resetLaunch,
} = createLaunchMarks({ hideSplash: splash.hide, record: boxRecord, frames });

/** How a group of routes is entered: the gate decides at once, and a slide would look like a step back. */
export const GROUP_ENTRY_OPTIONS = { animation: 'none' } as const;
