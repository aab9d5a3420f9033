import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { use, useState } from 'react';
import { create } from 'zustand';

interface Underway {
  /** Its place among all that were sent. */
  readonly n: number;
  /** The screen that sends; undefined for what stands outside of them. */
  readonly screen: object | undefined;
}

const useSends = create<{ readonly count: number; readonly all: readonly Underway[] }>(() => ({ count: 0, all: [] }));

/** Returns the function that says that it is over. */
export function sendBegins(screen: object | undefined): () => void {
  const one = { n: useSends.getState().count + 1, screen };
  useSends.setState(({ all }) => ({ count: one.n, all: [...all, one] }));
  return () => useSends.setState(({ all }) => ({ all: all.filter((each) => each !== one) }));
}

/**
 * Whether this screen is sending something that began after the caller was mounted: what it shows is on its way, and must
 * neither change nor go. `isSending` asks at once, and the other is for drawing.
 */
export function useSendHere(): { readonly sending: boolean; isSending(): boolean } {
  const screen = use(NavigationContext);
  const [since] = useState(() => useSends.getState().count);
  const isMine = ({ all }: { readonly all: readonly Underway[] }) =>
    all.some((each) => each.screen === screen && each.n > since);
  return { sending: useSends(isMine), isSending: () => isMine(useSends.getState()) };
}
