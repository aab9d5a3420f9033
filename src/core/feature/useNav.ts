import { useRouter } from 'expo-router';
import { useMemo } from 'react';

import { originHref } from '@/core/nav/originTab';

/** The ways out of a screen. */
export interface Nav {
  open(path: string): void;
  replace(path: string): void;
  back(): void;
  readonly inert: boolean;
}

/** `home`: where back leads when the screen was opened from outside. */
export function useNav(inert = false, home = '/'): Nav {
  const router = useRouter();
  return useMemo(() => {
    const unlessInert =
      <Args extends unknown[]>(go: (...args: Args) => void) =>
      (...args: Args): void => {
        if (!inert) go(...args);
      };
    return {
      inert,
      open: unlessInert((path: string) => router.push(originHref(path))),
      replace: unlessInert((path: string) => router.replace(originHref(path))),
      back: unlessInert(() => (router.canGoBack() ? router.back() : router.replace(home))),
    };
  }, [router, inert, home]);
}
