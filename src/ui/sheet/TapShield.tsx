import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { create } from 'zustand';

import { useInView } from '@/core/feature/useInView';

import { useTakesTouch } from './useTakesTouch';

const useClosings = create<{ readonly count: number }>(() => ({ count: 0 }));

/** For a window over the page: a second tap on the button that closes it must not reach what lies below. */
export function useLaysBare(isOpen = true): void {
  useEffect(() => (isOpen ? () => useClosings.setState(({ count }) => ({ count: count + 1 })) : undefined), [isOpen]);
}

/**
 * Lies for a moment on what has just come under the finger: a page that was opened, or from which another page or a
 * window has gone. The last child of what it covers.
 */
export function TapShield() {
  const closings = useClosings(({ count }) => count);
  return useInView() && <Shield key={closings} />;
}

/** A phone leaves out a view that draws nothing, unless it is told not to: the touch would go through. */
export const Shield = ({ ms }: { ms?: number }) =>
  !useTakesTouch(true, ms) && <View collapsable={false} style={StyleSheet.absoluteFill} />;
