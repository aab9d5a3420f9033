import type { LaunchState } from './launchMachine';
import { LAUNCH } from './launchTiming';
import { RISE } from './riseTimeline';

export type LaunchStyle = 'rise' | 'pulse' | 'fade';

/** The animation that this build plays. */
export const LAUNCH_STYLE = 'rise' as LaunchStyle;

/** Whether the launch only fades: people asked their phone for less motion, or the build does not animate. */
export const calmLaunch = (reduce: boolean, style = LAUNCH_STYLE): boolean => reduce || style === 'fade';

export const calmCrossfadeMs = (style = LAUNCH_STYLE): number =>
  style === 'fade' ? LAUNCH.fadeCrossfade : LAUNCH.reduceMotionCrossfade;

export const launchTotalMs = (style = LAUNCH_STYLE): number =>
  style === 'rise' ? RISE.total + RISE.stallAllowance : LAUNCH.total;

export const launchHardStopMs = (style = LAUNCH_STYLE): number => (style === 'rise' ? RISE.hardStop : LAUNCH.hardStop);

/** How Today's pulse card shows its line: it draws it, shows it drawn, or takes it over from the launch. */
export type EcgMode = 'draw' | 'static' | 'handoff';

export function ecgMode(state: LaunchState, reduce: boolean, style = LAUNCH_STYLE): EcgMode {
  if (reduce) return 'static';
  const carried = state.kind === 'playing' && state.variant !== 'reduce' && state.ending === 'card';
  return style === 'pulse' && carried ? 'handoff' : 'draw';
}
