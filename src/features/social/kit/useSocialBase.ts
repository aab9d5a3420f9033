import { useMemo } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { clock } from '@/platform/clock/clock';

import { useSocialEnv, useSocialSource } from '../data/socialEnv';
import { SOCIAL_PATH } from '../links';

/** What every screen of the desk stands on. `ctx.now` moves by the minute; `now()` is for "is this time still ahead". */
export function useSocialBase(home = SOCIAL_PATH) {
  const env = useSocialEnv();
  const source = useSocialSource();
  const now = env?.now ?? clock.now;
  const ctx = useCtx(useNow(now));
  const nav = useNav(env?.inert, home);
  return useMemo(() => ({ ctx, nav, source, now }), [ctx, nav, source, now]);
}
export type SocialBase = ReturnType<typeof useSocialBase>;
