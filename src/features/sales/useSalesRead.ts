import { useMemo } from 'react';
import type { z } from 'zod';

import { parseWith } from '@/core/feature/schema';
import { type PathReadOptions, type ReadState, usePathRead } from '@/core/feature/usePathRead';

import { useSalesEnv } from './session/salesEnv';
import { useSalesSource } from './useSalesContext';

/**
 * One path below /sales; null reads nothing. The last path's figures stay, dimmed, only while the next ones are on their
 * way, so one hook serves one resource. A read that only decorates a screen is `optional`.
 */
export function useSalesRead<Data = unknown>(path: string | null, options?: PathReadOptions<Data>): ReadState<Data> {
  return usePathRead(useSalesSource(), path, useSalesEnv(), { dim: true, ...options });
}

/** The same with a schema. */
export function useSalesData<Schema extends z.ZodType>(
  path: string | null,
  schema: Schema,
  options?: Omit<PathReadOptions<unknown>, 'parse'>,
): ReadState<z.output<Schema>> {
  const parse = useMemo(() => (body: unknown) => parseWith(schema, body), [schema]);
  return useSalesRead(path, { ...options, parse });
}
