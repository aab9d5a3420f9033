import { listOf, recordOf, trimmedOf } from '@/core/feature/parse';

import { readNow, SELDOM, useLive } from './get';
import { foundersKeys } from './keys';
import { type Named, named } from './readers';

export interface Founder extends Named {
  readonly employee_id: string;
}

export interface FoundersMe {
  readonly employee_id: string;
  readonly founders: readonly Founder[];
}

export function parseFounder(value: unknown): Founder | null {
  const id = trimmedOf(recordOf(value)['employee_id']);
  const names = named(value);
  return id && names ? { employee_id: id, ...names } : null;
}

export function parseFoundersMe(body: unknown): FoundersMe | null {
  const id = trimmedOf(recordOf(body)['employee_id']);
  return id ? { employee_id: id, founders: listOf(recordOf(body)['founders'], parseFounder) } : null;
}

export const FOUNDERS_ME_API = '/founders/me';

/** Oneself among the founders. `names`: as the server may have written them. */
export async function readMyself() {
  const { employee_id: id, founders } = await readNow(FOUNDERS_ME_API, parseFoundersMe);
  const self = founders.find((founder) => founder.employee_id === id);
  return { id, founders, names: [self?.name, self?.name_ar] };
}

/** Who the founders are, for lists and filters. The Me screen reads it anew at every visit instead. */
export const useFoundersSelf = () => useLive(foundersKeys.me, FOUNDERS_ME_API, { parse: parseFoundersMe, ...SELDOM });
