import type { Parser } from '@/core/feature/dataOf';
import { type ReadState, usePathRead } from '@/core/feature/usePathRead';

import { useSocialEnv, useSocialSource } from './socialEnv';

/** Reads again after every write of the desk. */
export const useSocialRead = <Data>(path: string | null, parse: Parser<Data>): ReadState<Data> =>
  usePathRead(useSocialSource(), path, useSocialEnv(), { parse, cache: false });
