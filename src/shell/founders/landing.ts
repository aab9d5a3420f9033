import type { OneShot } from '@/core/nav/oneShot';

interface Moment {
  readonly isFounder: boolean;
  /** Landed, or been there by hand. */
  readonly alreadyLanded: boolean;
  readonly pathname: string;
  /** The phone knew at the start that this is a founder. */
  readonly knownAtMount: boolean;
  readonly launchDone: boolean;
}

type LandingPlan = 'none' | 'now' | 'after_launch';

/** A founder who arrives at the regular home is led on to the founders' one, once a run of the app. */
export function landingPlan({ isFounder, alreadyLanded, pathname, knownAtMount, launchDone }: Moment): LandingPlan {
  if (!isFounder || alreadyLanded || pathname !== '/') return 'none';
  return launchDone || knownAtMount ? 'now' : 'after_launch';
}

interface Ports {
  replace(): void;
  launchDone: Pick<OneShot, 'fired' | 'on'>;
  /** The launch must not wait for Today any more. */
  leftToday(): void;
  nextFrame(callback: () => void): void;
  isLanded(): boolean;
  markLanded(): void;
  report(error: unknown): void;
}

/** The router may refuse a command while it is still at work on another. */
const RETRY_FRAMES = 5;

/** Returns the function that gives it up. */
export function runLanding(plan: LandingPlan, ports: Ports): () => void {
  let isOver = false;
  let stopWaiting = () => {};

  function land(): void {
    if (ports.isLanded()) return;
    ports.replace();
    ports.markLanded();
    if (!ports.launchDone.fired()) ports.leftToday();
  }

  function attempt(triesLeft: number, giveUp: (error: unknown) => void): void {
    if (isOver) return;
    try {
      land();
    } catch (error) {
      if (triesLeft > 0) ports.nextFrame(() => attempt(triesLeft - 1, giveUp));
      else giveUp(error);
    }
  }

  function afterLaunch(): void {
    if (!isOver) stopWaiting = ports.launchDone.on(() => attempt(RETRY_FRAMES, ports.report));
  }

  if (plan === 'now') attempt(RETRY_FRAMES, afterLaunch);
  if (plan === 'after_launch') afterLaunch();
  return () => {
    isOver = true;
    stopWaiting();
  };
}
