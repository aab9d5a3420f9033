import { tokens } from '@/ui/theme/tokens';

/** The floating dock, in density-independent pixels. */
export const DOCK = {
  /** From the edges of the screen. */
  side: 14,
  /** Above the phone's own bar. */
  bottom: 26,
  height: 70,
  radius: 35,
  padding: 6,
  icon: 24,
  /** Between an icon and its label. */
  gap: 3,
  tabRadius: 29,
  /** How far beyond the edge it hides, so that no shadow stays. */
  hideSlack: 12,
  /** What scrolls under it ends with this much room. */
  contentPadding: 128,
  minTarget: 44,
  badge: { min: 19, padX: 5, radius: 10, ring: 2, top: 0, endFromCentre: 27 },
  focusRing: { width: 2.5, offset: 2 },
} as const;

// each takes the height of the phone's own bar, which the safe area leaves out

/** From the edge of the screen to the dock. */
export const dockBottom = (inset: number): number => DOCK.bottom + inset;
/** From its place to where it is out of sight. */
export const hideDistance = (inset: number): number => DOCK.height + dockBottom(inset) + DOCK.hideSlack;
export const contentBottomPadding = (inset: number): number => DOCK.contentPadding + inset;
export const scrollIndicatorBottomInset = contentBottomPadding;

/** A dock of glass would cost an Android phone every frame under which something scrolls. */
export const dockFill = (platform: 'android' | 'ios'): { readonly kind: 'solid' | 'glass'; readonly color: string } =>
  platform === 'android'
    ? { kind: 'solid', color: tokens.dock.fillAndroid }
    : { kind: 'glass', color: tokens.dock.fillIOS };
