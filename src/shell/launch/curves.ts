import { RISE, type Spring } from '@/core/launch/riseTimeline';

/** The two control points of a timing curve. */
type Bezier = readonly [x1: number, y1: number, x2: number, y2: number];

export const EASE = {
  inQuad: [0.11, 0, 0.5, 0],
  outQuint: [0.22, 1, 0.36, 1],
  inOut: [0.65, 0, 0.35, 1],
  ios: [0.32, 0.72, 0, 1],
} as const satisfies Record<string, Bezier>;

/** One coordinate of the curve from 0 to 1 with the control values `a` and `b`. */
function along(a: number, b: number, u: number): number {
  'worklet';
  return ((1 - 3 * b + 3 * a) * u + (3 * b - 6 * a)) * u * u + 3 * a * u;
}

export function cubicBezier([x1, y1, x2, y2]: Bezier, p: number): number {
  'worklet';
  if (p <= 0) return 0;
  if (p >= 1) return 1;
  let low = 0;
  let high = 1;
  let u = p;
  for (let step = 0; step < 20; step++) {
    const miss = along(x1, x2, u) - p;
    if (Math.abs(miss) < 1e-6) break;
    if (miss > 0) high = u;
    else low = u;
    // along the slope it takes four steps or so; halving helps out where that leads astray
    const slope = 3 * ((1 - 3 * x2 + 3 * x1) * u + 2 * (x2 - 2 * x1)) * u + 3 * x1;
    const next = u - miss / slope;
    u = next > low && next < high ? next : (low + high) / 2;
  }
  return along(y1, y2, u);
}

/** The clock after one more frame. It does not pass `limit`, nor go back when the limit comes late. */
export function nextClock(clock: number, sincePreviousFrame: number | null, limit: number): number {
  'worklet';
  return Math.max(clock, Math.min(limit, clock + Math.min(sincePreviousFrame ?? 0, RISE.maxStep)));
}

/** How far `t` is through the stretch of `length` from `start`, 0 to 1. */
export function segment(t: number, start: number, length: number, ease?: Bezier): number {
  'worklet';
  if (length <= 0) return t >= start ? 1 : 0;
  const p = Math.min(1, Math.max(0, (t - start) / length));
  return ease ? cubicBezier(ease, p) : p;
}

/** Where a spring is `t` milliseconds after it was let go at `from`. It comes to rest at 1. */
export function springAt(t: number, { stiffness, mass, damping }: Spring, from: number): number {
  'worklet';
  if (t <= 0) return from;
  const seconds = t / 1000;
  const omega = Math.sqrt(stiffness / mass);
  const ratio = damping / (2 * Math.sqrt(stiffness * mass));
  const x0 = from - 1;
  if (ratio >= 1) return 1 + Math.exp(-omega * seconds) * (x0 + omega * x0 * seconds);
  const damped = omega * Math.sqrt(1 - ratio * ratio);
  const swing = Math.cos(damped * seconds) + ((ratio * omega) / damped) * Math.sin(damped * seconds);
  return 1 + Math.exp(-ratio * omega * seconds) * x0 * swing;
}

export function peakSpringStart(i: number): number {
  'worklet';
  return RISE.crouch.to + i * RISE.peakStagger;
}

/** All peaks duck together, then spring up one after the other. */
export function peakScaleY(t: number, i: number): number {
  'worklet';
  const { to, scale } = RISE.crouch;
  const start = peakSpringStart(i);
  if (t < start) return 1 - (1 - scale) * segment(t, 0, to, EASE.inQuad);
  return springAt(t - start, RISE.peakSpring, scale);
}

/** A head follows the low peak below it. */
export function dotSpringStart(i: number): number {
  'worklet';
  return peakSpringStart(2 * i + 1) + 30;
}

/** How far a dot is below its place, in units of the logo. */
export function dotDip(t: number, i: number): number {
  'worklet';
  const start = dotSpringStart(i);
  if (t < start) return RISE.dotDrop * segment(t, 0, RISE.crouch.to, EASE.inQuad);
  return RISE.dotDrop * (1 - springAt(t - start, RISE.dotSpring, 0));
}

function through(t: number, { from, to }: { from: number; to: number }, ease?: Bezier): number {
  'worklet';
  return segment(t, from, to - from, ease);
}

export function gradientOpacity(t: number): number {
  'worklet';
  return through(t, RISE.gradientIn, EASE.outQuint);
}

export function glowProgress(t: number): number {
  'worklet';
  return through(t, RISE.glow, EASE.outQuint);
}

export function sheenProgress(t: number): number {
  'worklet';
  return through(t, RISE.sheen, EASE.inOut);
}

export function liftProgress(t: number): number {
  'worklet';
  return through(t, RISE.lift, EASE.outQuint);
}

export function panelProgress(t: number): number {
  'worklet';
  return through(t, RISE.handoff, EASE.inOut);
}

export function dockProgress(t: number): number {
  'worklet';
  return through(t, RISE.handoff, EASE.ios);
}

export function textOutFactor(t: number): number {
  'worklet';
  return 1 - through(t, RISE.textOut);
}

export function logoOpacity(t: number): number {
  'worklet';
  return 1 - through(t, RISE.logoOut);
}

export function letterProgress(t: number, i: number): number {
  'worklet';
  const { from, stagger, duration } = RISE.letters;
  return segment(t, from + i * stagger, duration, EASE.outQuint);
}

/** A letter comes as a blur and sharpens while it rises. */
export function letterLayers(t: number, i: number): { sharp: number; blurred: number; rise: number } {
  'worklet';
  const p = letterProgress(t, i);
  const seen = textOutFactor(t);
  return {
    sharp: p * p * seen,
    blurred: Math.min(1, 2.5 * p) * (1 - p * p) * seen,
    rise: RISE.letters.rise * (1 - p),
  };
}

export function greetingState(t: number): { opacity: number; rise: number } {
  'worklet';
  const { from, duration, rise } = RISE.greeting;
  const p = segment(t, from, duration, EASE.outQuint);
  return { opacity: t < RISE.textOut.from ? p : p * textOutFactor(t), rise: rise * (1 - p) };
}
