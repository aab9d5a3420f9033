import { useSyncStore } from './syncStore';

/** While somebody holds a claim, the app's own offline pill stays away. Returns the release. */
export function claimOfflineIndicator(): () => void {
  const add = (count: number) =>
    useSyncStore.setState(({ offlineClaims }) => ({ offlineClaims: Math.max(0, offlineClaims + count) }));
  let held = true;
  add(1);
  return () => {
    if (held) add(-1);
    held = false;
  };
}

/** What a screen knows of its place in the navigation. */
export interface FocusSource {
  isFocused(): boolean;
  addListener(event: 'focus' | 'blur', listener: () => void): () => void;
}

/** Holds one claim while the screen is in view; without a navigation it always is. Returns the end of it. */
export function claimWhileFocused(navigation: FocusSource | null | undefined, claim: () => () => void): () => void {
  if (!navigation) return claim();
  let release: (() => void) | null = null;
  const take = () => {
    release ??= claim();
  };
  const giveBack = () => {
    release?.();
    release = null;
  };
  if (navigation.isFocused()) take();
  const stops = [navigation.addListener('focus', take), navigation.addListener('blur', giveBack)];
  return () => {
    for (const stop of stops) stop();
    giveBack();
  };
}

interface PillInputs {
  /** The screen in view is the one that lists what waits to be sent. */
  readonly onSyncQueue: boolean;
  readonly isOnline: boolean;
  readonly offlineClaimed: boolean;
}

/** The pill that the app draws over its screens. */
export const syncPillKind = ({ onSyncQueue, isOnline, offlineClaimed }: PillInputs): 'offline' | null =>
  onSyncQueue || isOnline || offlineClaimed ? null : 'offline';
