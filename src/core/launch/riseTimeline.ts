interface Window {
  readonly from: number;
  readonly to: number;
}
export interface Spring {
  readonly stiffness: number;
  readonly mass: number;
  readonly damping: number;
}

/** The shipped launch animation: milliseconds on its own clock, lengths in units of the logo unless it says pixels. */
interface RiseTimeline {
  readonly total: number;
  /** A slow phone may draw the animation this much longer before it is cut. */
  readonly stallAllowance: number;
  /** Later than a slow play that also waited for the owners' home. */
  readonly hardStop: number;
  /** One drawn frame moves the clock by no more: a stalled start plays slower instead of jumping. */
  readonly maxStep: number;
  readonly crouch: { readonly to: number; readonly scale: number };
  readonly peakStagger: number;
  readonly peakSpring: Spring;
  readonly dotSpring: Spring;
  readonly dotDrop: number;
  readonly gradientIn: Window;
  readonly glow: Window;
  readonly lift: Window;
  readonly textOut: Window;
  readonly handoff: Window;
  readonly logoOut: Window;
  readonly sheen: Window & { readonly angle: number };
  readonly letters: {
    readonly from: number;
    readonly stagger: number;
    readonly duration: number;
    readonly rise: number;
    readonly blur: number;
  };
  /** `rise` and `gap` are pixels. */
  readonly greeting: { readonly from: number; readonly duration: number; readonly rise: number; readonly gap: number };
  /** Pixels. */
  readonly dock: { readonly belowInset: number; readonly width: number };
}

export const RISE: RiseTimeline = {
  total: 1220,
  stallAllowance: 500,
  hardStop: 2500,
  maxStep: 34,
  crouch: { to: 110, scale: 0.84 },
  peakStagger: 42,
  peakSpring: { stiffness: 420, mass: 1, damping: 20 },
  dotSpring: { stiffness: 360, mass: 1, damping: 17 },
  dotDrop: 14,
  gradientIn: { from: 60, to: 420 },
  glow: { from: 120, to: 700 },
  lift: { from: 240, to: 620 },
  letters: { from: 270, stagger: 30, duration: 300, rise: 16, blur: 5 },
  sheen: { from: 420, to: 900, angle: 18 },
  greeting: { from: 440, duration: 280, rise: 10, gap: 22 },
  textOut: { from: 920, to: 1020 },
  handoff: { from: 920, to: 1220 },
  logoOut: { from: 1120, to: 1220 },
  dock: { belowInset: 34, width: 44 },
};
