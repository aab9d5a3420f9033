import { type Nav, useNav } from '@/core/feature/useNav';

import { ME_PATH } from './links';
import { useMeEnv } from './meEnv';

/** The ways between the Me screens. */
export const useMeNav = (): Nav => useNav(useMeEnv()?.inert === true, ME_PATH);
