/** Milliseconds since play began, except `beatScale`; a pair is a phase from and to. */
export const LAUNCH = {
  total: 880,
  hold: [0, 80],
  draw: [80, 380],
  beat: [380, 560],
  carry: [560, 880],
  beatScale: 1.035,
  gateCrossfade: 150,
  noCardFade: 150,
  cardDeadline: 560,
  hardStop: 1200,
  reduceMotionCrossfade: 180,
  fadeCrossfade: 280,
} as const;

/** The longest that the animation waits for the owners' home to draw. */
export const FOUNDERS_FRAME_CAP_MS = 700;

type LaunchPhase = 'hold' | 'draw' | 'beat' | 'carry' | 'done';

export function phaseAt(ms: number): LaunchPhase {
  const phases = ['hold', 'draw', 'beat', 'carry'] as const;
  return phases.find((phase) => ms < LAUNCH[phase][1]) ?? 'done';
}
