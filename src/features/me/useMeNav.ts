import { type Nav, useNav } from '@/core/feature/useNav';

import { useMeEnv } from './data/meEnv';
import { ME_PATH } from './links';

/** The ways between the Me screens. */
export const useMeNav = (): Nav => useNav(useMeEnv()?.inert === true, ME_PATH);
