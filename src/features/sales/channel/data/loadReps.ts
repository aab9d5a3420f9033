import { runPool } from '@/core/async/runPool';

import { vendaroBiPaths } from '../../biPaths';
import type { BiSlice } from '../../biStore';
import type { SalesSource } from '../../source';
import { parseRepBody, type RepBiBody } from './channelSchemas';

/** The whole page of each, three at a time and not stored. Null when one is missing: a workbook must not pass for complete. */
export async function loadReps(
  source: Pick<SalesSource, 'load'>,
  ids: readonly string[],
  slice: BiSlice,
): Promise<RepBiBody[] | null> {
  const bodies = new Map<string, RepBiBody>();
  const read = await runPool(ids, 3, async (id) => {
    const outcome = await source.load(vendaroBiPaths.delegate(id, slice), { cache: false, optional: true });
    const body = outcome.kind === 'fresh' && parseRepBody(outcome.body);
    if (body) bodies.set(id, body);
    return body ? 1 : 0;
  });
  return read === ids.length ? ids.flatMap((id) => bodies.get(id) ?? []) : null;
}
