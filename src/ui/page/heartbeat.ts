/** The line across the red card of Today, drawn from its right end. */
export const ECG_PATH = 'M358 26h-92l-8-12-10 26-12-38-13 42-10-24-7 6h-58l-6-9-8 18-9-30-11 32-8-17h-106';
export const ECG_VIEWBOX = { width: 358, height: 46 } as const;
export const ECG_DOT = { cx: 12, cy: 26, r: 4 } as const;
/** Milliseconds. */
export const ECG_TIMING = { delay: 250, duration: 1600 } as const;

/** Of a path of relative lines (`h`, `v`, `l`); whatever else it has adds nothing. */
export function pathLength(path: string): number {
  const strokes = path.match(/[a-z][^a-z]*/gi) ?? [];
  return strokes.reduce((length, stroke) => {
    const steps = (stroke.match(/-?\d+(\.\d+)?/g) ?? []).map(Number);
    if (stroke.startsWith('l')) return length + diagonals(steps);
    const isStraight = stroke.startsWith('h') || stroke.startsWith('v');
    return isStraight ? steps.reduce((sum, step) => sum + Math.abs(step), length) : length;
  }, 0);
}

function diagonals(steps: readonly number[]): number {
  let sum = 0;
  for (let at = 0; at + 1 < steps.length; at += 2) sum += Math.hypot(steps[at] ?? 0, steps[at + 1] ?? 0);
  return sum;
}

export const ECG_LENGTH = pathLength(ECG_PATH);

/** `draw` lets the line run in; anything else shows it whole. */
export type EcgMode = 'draw' | 'still';

/** The line runs in the direction of reading. */
export const ecgScaleX = (isRtl: boolean): 1 | -1 => (isRtl ? 1 : -1);
/** Of the dash that hides what is not drawn yet. */
export const ecgInitialOffset = (mode: EcgMode, length = ECG_LENGTH): number => (mode === 'draw' ? length : 0);
export const ecgAnimates = (mode: EcgMode, allowed: boolean): boolean => mode === 'draw' && allowed;

/** How long a bar takes to fill, in milliseconds. */
export const fillDuration = (instant: boolean): number => (instant ? 0 : 900);
export const fillStartsNow = (now: boolean): boolean => now;
/** Where a mark stands on a bar, in percent. */
export const markerOffset = (percent: number | null): number | null =>
  percent === null || !Number.isFinite(percent) ? null : Math.min(100, Math.max(0, percent));
