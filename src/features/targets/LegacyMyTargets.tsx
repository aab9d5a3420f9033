import { lazy, Suspense } from 'react';

const Screen = lazy(async () => ({ default: (await import('./legacy/MyTargetsScreen')).MyTargetsScreen }));

/** What sessions of the older sign-in are shown. Its code loads on first use, so that no start pays for it. */
export const LegacyMyTargets = () => (
  <Suspense>
    <Screen />
  </Suspense>
);
