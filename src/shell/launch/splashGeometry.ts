import { RISE } from '@/core/launch/riseTimeline';
import { LOGO_VIEWBOX } from '@/ui/icon/logo';

export type SplashPlatform = 'ios' | 'android';
type SplashScheme = 'light' | 'dark';
interface Size {
  readonly width: number;
  readonly height: number;
}

/** The native splash screen as `app.config.ts` sets it up. Lengths are pixels. */
export const SPLASH_GEOMETRY = {
  imageWidth: 240,
  imageAspect: 2.691823899371069,
  resizeMode: 'contain',
  light: { backgroundColor: '#D11A29', image: 'light' },
  dark: { backgroundColor: '#D11A29', image: 'dark' },
  offsetY: { ios: 0, android: 0 },
} as const;

/** What the splash picture shows of the logo: the symbol without the name. */
export const SPLASH_SYMBOL_VIEW = { cx: 321.09, cy: 125.83, w: 644.18 } as const;

/**
 * Android cuts the picture on its splash screen to a circle 192 wide, so it is drawn smaller there: 180 in place of 240.
 * What takes over from the splash screen starts at this scale.
 */
export const NATIVE_SPLASH_SCALE: Readonly<Record<SplashPlatform, number>> = { ios: 1, android: 0.75 };

/** The picture of the whole logo in the pulse style. */
export const PULSE_LOGO = { imageWidth: 280, imageAspect: 1.841726618705036 } as const;

/** From, to and the tip of each peak, in units of the logo. */
export const LOGO_PEAKS = [
  { from: 18.04, to: 131.04, apex: [77.15, 32.54] },
  { from: 144.4, to: 257.4, apex: [203.51, 142.67] },
  { from: 280.96, to: 393.97, apex: [340.07, 32.54] },
  { from: 410.19, to: 523.2, apex: [469.31, 142.67] },
] as const;

const DRAWING_TOP = LOGO_PEAKS[0].apex[1];
/** How far the pulse line dips below the baseline before and after a peak, in units of the logo. */
const DIP = { before: 11.5, after: 18.1 };

/** What covers the screen while the app starts, so that it looks like the native splash screen. */
export function splashFrame(scheme: SplashScheme) {
  const { imageWidth: width, imageAspect } = SPLASH_GEOMETRY;
  return { ...SPLASH_GEOMETRY[scheme], width, height: width / imageAspect };
}

interface LogoRect {
  readonly x: number;
  readonly y: number;
  readonly w: number;
  readonly h: number;
  /** Pixels a unit of the logo. */
  readonly scale: number;
}

export function splashLogoRect(window: Size, platform: SplashPlatform = 'ios'): LogoRect {
  const w = PULSE_LOGO.imageWidth;
  const h = w / PULSE_LOGO.imageAspect;
  const x = (window.width - w) / 2;
  const y = (window.height - h) / 2 + SPLASH_GEOMETRY.offsetY[platform];
  return { w, h, x, y, scale: w / LOGO_VIEWBOX.w };
}

export type Point = readonly [x: number, y: number];

/** The pulse line from the window's edge along the logo's baseline, with a beat at each peak. */
export function pulsePoints(rect: LogoRect, apexOffset = 0): Point[] {
  const x = (units: number) => rect.x + units * rect.scale;
  const y = (units: number) => rect.y + units * rect.scale;
  const base = y(LOGO_VIEWBOX.baseline);
  const beats = LOGO_PEAKS.flatMap(({ from, to, apex: [ax, ay] }): Point[] => {
    const width = to - from;
    return [
      [x(from + 0.18 * width), base],
      [x(ax - 0.16 * width), base + DIP.before * rect.scale],
      [x(ax), y(ay) + apexOffset],
      [x(ax + 0.16 * width), base + DIP.after * rect.scale],
      [x(from + 0.82 * width), base],
    ];
  });
  return [[0, base], ...beats, [rect.x + rect.w, base]];
}

export type RiseLayout = ReturnType<typeof riseLayout>;

/** Where the rise animation draws, in pixels. The logo shrinks away to a point below `referenceY`. */
export function riseLayout(window: Size, referenceY: number, platform: SplashPlatform = 'ios') {
  const { cx, cy, w: view } = SPLASH_SYMBOL_VIEW;
  const w = SPLASH_GEOMETRY.imageWidth;
  const h = w / SPLASH_GEOMETRY.imageAspect;
  const s = w / view;
  const center = { x: window.width / 2, y: window.height / 2 + SPLASH_GEOMETRY.offsetY[platform] };
  const box = { x: center.x - cx * s, y: center.y - cy * s, w: LOGO_VIEWBOX.w * s, h: LOGO_VIEWBOX.h * s };
  // the middle of the whole logo comes to where the symbol's was
  const lift = -((DRAWING_TOP + LOGO_VIEWBOX.h) / 2 - cy) * s;
  const originX = cx * s;
  const originY = cy * s + lift;
  return {
    s,
    box,
    splashImage: { x: center.x - w / 2, y: center.y - h / 2, w, h },
    lift,
    dock: {
      originX,
      originY,
      dx: center.x - (box.x + originX),
      dy: referenceY + RISE.dock.belowInset - (box.y + originY),
      k: RISE.dock.width / ((view - 2) * s),
    },
    greetingTop: box.y + box.h + lift + RISE.greeting.gap,
  };
}
