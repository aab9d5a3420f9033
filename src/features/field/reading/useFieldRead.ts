import { use } from 'react';

import { type PathReadOptions, type ReadState, usePathRead } from '@/core/feature/usePathRead';

import { FieldEnvContext, useFieldSource } from './fieldSource';

/** One report of the field. Null reads nothing. */
export const useFieldRead = <Data>(path: string | null, options?: PathReadOptions<Data>): ReadState<Data> =>
  usePathRead(useFieldSource(), path, use(FieldEnvContext), options);
