import { useRouter } from 'expo-router';
import { useMemo } from 'react';

import { ME_PATH } from './links';
import { useMeEnv } from './meEnv';

export interface MeNav {
  open(path: string): void;
  back(): void;
  readonly inert: boolean;
}

/** The ways between the Me screens. */
export function useMeNav(): MeNav {
  const router = useRouter();
  const inert = useMeEnv()?.inert === true;
  return useMemo(
    () => ({
      inert,
      open(path) {
        if (!inert) router.push(path);
      },
      back() {
        if (inert) return;
        if (router.canGoBack()) router.back();
        else router.replace(ME_PATH);
      },
    }),
    [router, inert],
  );
}
